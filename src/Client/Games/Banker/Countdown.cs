namespace Dorvane.Client.Games.Banker;

/// <summary>Counts seconds down to 0.</summary>
public sealed class Countdown
{
    private float m_SecondsLeft;

    public bool IsRunning { get; private set; }

    /// <summary>Whole seconds left, as players see them.</summary>
    public int Seconds => (int)m_SecondsLeft;

    /// <summary>What is left of the current second, as a fraction.</summary>
    public float FractionOfSecond => m_SecondsLeft - Seconds;

    public void Begin(float seconds)
    {
        m_SecondsLeft = seconds;
        IsRunning = true;
    }

    public void Stop() => IsRunning = false;

    /// <returns>The whole seconds left if this frame has reached a new second, so that the caller can play a tick.
    /// Otherwise -1, also if a long frame has skipped a second.</returns>
    public int Step(float seconds)
    {
        if (!IsRunning)
            return -1;
        var before = Seconds;
        m_SecondsLeft = Math.Max(0, m_SecondsLeft - seconds);
        IsRunning = m_SecondsLeft > 0;
        return before - Seconds == 1 ? Seconds : -1;
    }
}
