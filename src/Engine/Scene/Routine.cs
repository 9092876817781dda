namespace Dorvane.Engine.Scene;

/// <summary>
/// A running routine. It ends by itself, when its owner is gone, or when it is stopped. In each case its finally blocks
/// run.
/// </summary>
public sealed class Routine
{
    private readonly IOwner m_Owner;
    private readonly IEnumerator<Wait> m_Steps;
    private Wait m_Wait;

    // Not a float: above 10,000 seconds, the time of a frame is too short to be added exactly, and a wait of hours
    // would be wrong by minutes.
    private double m_Waited;
    private int m_Frame;
    private bool m_IsStepping;

    internal Routine(IOwner owner, IEnumerator<Wait> steps)
    {
        m_Owner = owner;
        m_Steps = steps;
    }

    public bool IsOver { get; private set; }

    public void Stop()
    {
        if (IsOver)
            return;
        IsOver = true;
        if (!m_IsStepping)
            m_Steps.Dispose();
    }

    /// <summary>
    /// Continues the routine if its wait is over. A wait for a frame ends in the next frame at the earliest.
    /// </summary>
    internal void Step(WaitKind moment, float seconds, int frame)
    {
        if (m_Owner.Gone)
            Stop();
        if (IsOver || m_Wait.Kind != moment || (moment == WaitKind.Frame && m_Frame == frame))
            return;

        m_Waited += seconds;
        if (m_Wait.IsOver(m_Waited))
            Advance(frame);
    }

    internal void Advance(int frame)
    {
        m_Frame = frame;
        m_IsStepping = true;
        var goesOn = false;
        try
        {
            goesOn = m_Steps.MoveNext() && !IsOver;
        }
        finally
        {
            m_IsStepping = false;
            if (!goesOn)
            {
                IsOver = true;
                m_Steps.Dispose();
            }
        }
        if (goesOn)
        {
            m_Wait = m_Steps.Current;
            m_Waited = 0;
        }
    }
}
