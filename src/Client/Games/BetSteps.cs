namespace Dorvane.Client.Games;

/// <summary>
/// A bet chosen from a list of steps. The player's own choice is restored at his next visit, until <see cref="Forget"/>
/// is called because another player may come.
/// <code>
/// private readonly BetSteps m_Bet = new();
/// m_Bet.Begin(Config.Bets.Count);                             // the window opens
/// m_Higher.Clicked += () => { m_Bet.Change(1); ShowBet(); };   // Config.Bets[m_Bet.Step]
/// public void ForgetLastBet() => m_Bet.Forget();
/// </code>
/// </summary>
public sealed class BetSteps
{
    /// <summary>The step that the player chose last; null if he hasn't chosen one yet.</summary>
    private int? m_ChosenStep;
    private int m_StepCount = 1;

    /// <summary>The chosen step, from 1.</summary>
    public int Step { get; private set; } = 1;

    /// <param name="usual">The step for a player who hasn't chosen one yet, such as what his gold allows.</param>
    public void Begin(int count, int usual = 1)
    {
        m_StepCount = Math.Max(1, count);
        Step = Math.Clamp(m_ChosenStep ?? usual, 1, m_StepCount);
    }

    /// <summary>Moves up or down by <paramref name="by"/> steps, but not past the first or the last one.</summary>
    public void Change(int by) => Choose(Step + by);

    public void Choose(int step)
    {
        Step = Math.Clamp(step, 1, m_StepCount);
        m_ChosenStep = Step;
    }

    public void Forget() => m_ChosenStep = null;
}
