using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Cards;

/// <summary>One of the four areas to bet on.</summary>
internal sealed class CardArea
{
    [At("Bet")] private readonly PushButton m_Bet = null!;
    [At("Win")] private readonly Node m_Win = null!;
    [At("Total")] private readonly Label m_Total = null!;
    private readonly Label m_Own;

    /// <param name="node">The part that is drawn under the chips.</param>
    /// <param name="top">The part that is drawn over the chips: the player's own bet, and the cards.</param>
    public CardArea(Node node, Node top)
    {
        Lookup.Bind(this, node);
        m_Own = top.At("Own").Need<Label>();
        Hand = new(top.At("Cards"));
        Clear();
    }

    public PushButton Bet => m_Bet;

    public CardHand Hand { get; }

    public bool IsWon
    {
        set => m_Win.Shown = value;
    }

    public void Clear()
    {
        Hand.Clear();
        IsWon = false;
        ShowBets(0, 0);
    }

    public void ShowBets(ulong all, uint own)
    {
        m_Total.Text = Money.Full.Write(all);
        m_Own.Node.Shown = own > 0;
        m_Own.Text = Money.Full.Write(own);
    }
}
