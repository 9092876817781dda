namespace Dorvane.Client.Games.Cards;

/// <summary>
/// Runs what follows the bets, step by step: the deal, the reveals, the chips and the gains. Each step runs in the
/// first frame after its time.
/// </summary>
public sealed class CardShow
{
    /// <summary>
    /// Seconds between two hands of the deal, between two cards of a hand, from the round's end to the first reveal,
    /// and between two reveals.
    /// </summary>
    private const float HandSeconds = 1.5f;
    private const float CardSeconds = 0.1f;
    private const float FirstRevealAt = 8.5f;
    private const float RevealSeconds = 1.2f;

    private const float CollectAt = 14.3f;
    private const float GainsAt = 19.3f;

    private readonly List<(float At, Action Do)> m_Steps = [];
    private float m_Time;
    private int m_Next;

    public bool IsRunning => m_Next < m_Steps.Count;

    /// <param name="deal">Deals a card. Gets the hand, 0 being the banker's, and the card's position in it.</param>
    /// <param name="reveal">Turns over the card of a hand that is face down, and shows the hand's result.</param>
    /// <param name="collect">Starts to move the chips, those of the losers first.</param>
    /// <param name="showGains">Shows what the player, the VIP seats and the banker have won or lost.</param>
    public void Begin(Action<int, int> deal, Action<int> reveal, Action collect, Action showGains)
    {
        Stop();
        for (var i = 0; i < RoleBrolla.Hands; i++)
            for (var j = 0; j < RoleBrolla.HandCards; j++)
            {
                var hand = i;
                var place = j;
                var dealtAt = hand * HandSeconds + place * CardSeconds;
                m_Steps.Add((dealtAt, () => deal(hand, place)));
            }
        for (var i = 0; i < RoleBrolla.Hands; i++)
        {
            var hand = i;
            var revealedAt = FirstRevealAt + hand * RevealSeconds;
            m_Steps.Add((revealedAt, () => reveal(hand)));
        }
        m_Steps.Add((CollectAt, collect));
        m_Steps.Add((GainsAt, showGains));
        Step(0);
    }

    /// <summary>Drops the remaining steps.</summary>
    public void Stop()
    {
        m_Steps.Clear();
        m_Time = 0;
        m_Next = 0;
    }

    public void Step(float seconds)
    {
        m_Time += seconds;
        while (IsRunning && m_Time >= m_Steps[m_Next].At)
        {
            var step = m_Steps[m_Next];
            m_Next++;
            step.Do();
        }
    }
}
