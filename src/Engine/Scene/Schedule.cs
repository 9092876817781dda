namespace Dorvane.Engine.Scene;

/// <summary>Runs routines and delayed calls on the main thread, each for an owner.</summary>
public sealed class Schedule
{
    private readonly List<Routine> m_Routines = [];
    private int m_Frame;

    /// <summary>An exception ends its routine and comes here; the others go on.</summary>
    public event Action<Exception>? Failed;

    /// <summary>The first step runs at once.</summary>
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

    /// <summary>Calls once after some game time, at the earliest in the next frame.</summary>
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
        // Routines started in this pass have already run their first step.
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
