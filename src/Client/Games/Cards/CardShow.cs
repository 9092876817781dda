namespace Dorvane.Client.Games.Cards;

/// <summary>What happens in the show after a round, and when. It has its own clock: each step comes in the first frame after its moment.</summary>
public sealed class CardShow
{
    /// <summary>From the round's end to the moment when all cards lie there, the first hand is turned over, and the last one is.</summary>
    private const float HandSeconds = 1.5f, CardSeconds = 0.1f, FirstReveal = 8.5f, RevealSeconds = 1.2f;

    private const float Collecting = 14.3f, Telling = 19.3f;

    private readonly List<(float At, Action Do)> m_Steps = [];
    private float m_Time;
    private int m_Next;

    public bool IsRunning => m_Next < m_Steps.Count;

    /// <param name="deal">Puts down a card: hand 0 is the banker's; the place in the hand.</param>
    /// <param name="reveal">Turns over what lies face down in a hand, and says what it is worth.</param>
    /// <param name="collect">The chips of the losers go.</param>
    /// <param name="tell">Everybody learns what he has won.</param>
    public void Begin(Action<int, int> deal, Action<int> reveal, Action collect, Action tell)
    {
        Stop();
        for (var hand = 0; hand < RoleBrolla.Hands; hand++)
            for (var place = 0; place < RoleBrolla.HandCards; place++)
            {
                var (to, card) = (hand, place);
                m_Steps.Add((hand * HandSeconds + place * CardSeconds, () => deal(to, card)));
            }
        for (var hand = 0; hand < RoleBrolla.Hands; hand++)
        {
            var turned = hand;
            m_Steps.Add((FirstReveal + hand * RevealSeconds, () => reveal(turned)));
        }
        m_Steps.Add((Collecting, collect));
        m_Steps.Add((Telling, tell));
        Step(0);
    }

    /// <summary>The next round has begun, or the window closes.</summary>
    public void Stop()
    {
        m_Steps.Clear();
        (m_Time, m_Next) = (0, 0);
    }

    public void Step(float seconds)
    {
        m_Time += seconds;
        while (IsRunning && m_Time >= m_Steps[m_Next].At)
            m_Steps[m_Next++].Do();
    }
}
