namespace Dorvane.Engine.Scene;

/// <summary>
/// Runs routines and delayed calls on the main thread. Each has an owner, and ends when the owner is gone.
/// </summary>
public sealed class Schedule
{
    private readonly List<Routine> m_Routines = [];
    private int m_Frame;

    /// <summary>A routine threw an exception, which ended it. The other routines continue.</summary>
    public event Action<Exception>? Failed;

    /// <summary>Starts a routine. Its first step runs immediately.</summary>
    public Routine Run(IOwner owner, IEnumerable<Wait> steps)
    {
        var routine = new Routine(owner, steps.GetEnumerator());
        m_Routines.Add(routine);
        try
        {
            routine.Advance(m_Frame);
        }
        catch (Exception fault) when (Failed is not null)
        {
            Failed(fault);
        }
        return routine;
    }

    /// <summary>
    /// Calls <paramref name="action"/> once after some seconds of game time, in the next frame at the earliest.
    /// </summary>
    public Routine After(float seconds, IOwner owner, Action action) => Run(owner, Delayed(seconds, action));

    internal void Step(float seconds) => Step(WaitKind.Frame, seconds);

    internal void EndFrame()
    {
        Step(WaitKind.EndOfFrame, 0);
        m_Frame++;
    }

    private static IEnumerable<Wait> Delayed(float seconds, Action action)
    {
        yield return Wait.Seconds(seconds);
        action();
    }

    private void Step(WaitKind moment, float seconds)
    {
        // Skips routines that start during this loop: their first step has already run.
        var count = m_Routines.Count;
        for (var i = 0; i < count; i++)
            try
            {
                m_Routines[i].Step(moment, seconds, m_Frame);
            }
            catch (Exception fault) when (Failed is not null)
            {
                Failed(fault);
            }
        m_Routines.RemoveAll(static routine => routine.IsOver);
    }
}
