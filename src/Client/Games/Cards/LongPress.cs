namespace Dorvane.Client.Games.Cards;

/// <summary>Who keeps an area pressed bets again and again.</summary>
public sealed class LongPress
{
    private const float Patience = 0.1f, Interval = 0.3f;

    private float m_Held, m_Since;

    /// <summary>The pressed area, or -1.</summary>
    public int Area { get; private set; } = -1;

    public void Begin(int area) => (Area, m_Held, m_Since) = (area, 0, 0);

    public void Stop() => Area = -1;

    /// <returns>True when it is time for a bet.</returns>
    public bool Step(float seconds)
    {
        if (Area < 0 || (m_Held += seconds) <= Patience || (m_Since += seconds) <= Interval)
            return false;
        m_Since = 0;
        return true;
    }
}
