namespace Dorvane.Client.Games;

/// <summary>
/// A bet that is set in steps. What the player chose himself is there again at his next visit, until another player may come.
/// <code>
/// private readonly BetSteps m_Bet = new();
/// m_Bet.Begin(Config.Bets.Count);                             // the window opens
/// m_Higher.Clicked += () => { m_Bet.Change(1); ShowBet(); };   // Config.Bets[m_Bet.Step]
/// public void ForgetLastBet() => m_Bet.Forget();
/// </code>
/// </summary>
public sealed class BetSteps
{
    private int? m_Last;
    private int m_Count = 1;

    /// <summary>Counts from 1.</summary>
    public int Step { get; private set; } = 1;

    /// <param name="usual">For a player who has chosen none yet: what his gold allows, say.</param>
    public void Begin(int count, int usual = 1) => (m_Count, Step) = (Math.Max(1, count), Math.Clamp(m_Last ?? usual, 1, Math.Max(1, count)));

    /// <summary>Stops at both ends.</summary>
    public void Change(int by) => Choose(Step + by);

    public void Choose(int step) => m_Last = Step = Math.Clamp(step, 1, m_Count);

    public void Forget() => m_Last = null;
}
