namespace Dorvane.Engine.Scene;

/// <summary>
/// A running routine. It ends by itself, when its owner is gone, or when it is stopped. In each case its finally blocks
/// run.
/// </summary>
public sealed class Routine
{
    private readonly IOwner m_Owner;

    /// <summary>The routine's own steps, and above them those of the routines that it waits for.</summary>
    private readonly Stack<IEnumerator<Wait>> m_Steps = new();
    private Wait m_Wait;

    // Not a float: above 10,000 seconds, the time of a frame is too short to be added exactly, and a wait of hours
    // would be wrong by minutes.
    private double m_WaitedSeconds;

    /// <summary>Number of the frame in which the routine last ran.</summary>
    private int m_LastFrame;

    private bool m_IsStepping;

    internal Routine(IOwner owner, IEnumerator<Wait> steps)
    {
        m_Owner = owner;
        m_Steps.Push(steps);
    }

    public bool IsOver { get; private set; }

    public void Stop()
    {
        if (IsOver)
            return;
        IsOver = true;
        if (!m_IsStepping)
            DisposeSteps();
    }

    /// <summary>
    /// Continues the routine if its wait is over. A wait for a frame ends in the next frame at the earliest.
    /// </summary>
    internal void Step(WaitKind moment, float seconds, int frame)
    {
        if (m_Owner.Gone)
            Stop();
        if (IsOver || m_Wait.Kind != moment)
            return;
        var hasRunInThisFrame = m_LastFrame == frame;
        if (moment == WaitKind.Frame && hasRunInThisFrame)
            return;

        m_WaitedSeconds += seconds;
        if (m_Wait.IsOver(m_WaitedSeconds))
            Advance(frame);
    }

    internal void Advance(int frame)
    {
        m_LastFrame = frame;
        m_WaitedSeconds = 0;
        m_IsStepping = true;
        var isWaiting = false;
        try
        {
            var hasNextWait = RunToNextWait();
            // The routine may have been stopped by its own steps.
            isWaiting = hasNextWait && !IsOver;
        }
        finally
        {
            m_IsStepping = false;
            if (!isWaiting)
            {
                IsOver = true;
                DisposeSteps();
            }
        }
    }

    /// <summary>False if the routine has ended.</summary>
    private bool RunToNextWait()
    {
        while (m_Steps.TryPeek(out var steps))
        {
            if (!steps.MoveNext())
            {
                m_Steps.Pop().Dispose();
                continue;
            }
            m_Wait = steps.Current;
            if (m_Wait.Steps is null)
                return true;
            m_Steps.Push(m_Wait.Steps.GetEnumerator());
        }
        return false;
    }

    private void DisposeSteps()
    {
        while (m_Steps.TryPop(out var steps))
            steps.Dispose();
    }
}
