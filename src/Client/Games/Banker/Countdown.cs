namespace Dorvane.Client.Games.Banker;

/// <summary>Seconds that run down to 0.</summary>
public sealed class Countdown
{
    private float m_Left;

    public bool IsRunning { get; private set; }

    /// <summary>Whole seconds, as players read them.</summary>
    public int Seconds => (int)m_Left;

    /// <summary>The rest of the running second.</summary>
    public float Part => m_Left - Seconds;

    public void Begin(float seconds) => (m_Left, IsRunning) = (seconds, true);

    public void Stop() => IsRunning = false;

    /// <returns>The second that was reached in this frame, for its tick; -1 for none, and where a long frame leaps over one.</returns>
    public int Step(float seconds)
    {
        if (!IsRunning)
            return -1;
        var before = Seconds;
        m_Left = Math.Max(0, m_Left - seconds);
        IsRunning = m_Left > 0;
        return before - Seconds == 1 ? Seconds : -1;
    }
}
