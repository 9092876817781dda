using System.Globalization;
using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Cards;

/// <summary>One of the five hands on the table, with its level and what the player won or lost with it.</summary>
public sealed class CardHand
{
    /// <summary>Position of the card that stays face down until the hand is revealed.</summary>
    private const int HiddenPlace = 3;

    private const string BackPicture = "Cards/CardBack";

    private const int CardCount = 52;

    /// <summary>Speed of a dealt card, in window units a second.</summary>
    private const float DealSpeed = 1080;

    /// <summary>
    /// The first three positions hold the cards whose points add up to a multiple of ten, if the hand has such cards.
    /// </summary>
    private const int TensCards = 3;

    private const float LiftHeight = 11;

    /// <summary>
    /// Lowest and highest level of the hands in which three cards make a multiple of ten, and the points of the other
    /// two count.
    /// </summary>
    private const int LowestLevelWithTens = 2;
    private const int HighestLevelWithTens = 11;

    private static readonly Colour m_DecidingColour = new(255, 222, 110);

    private static readonly Vector2 m_DeckPlace = new(-180, 198);

    // For each position on the table, the index of its card in the hand.
    private static readonly int[] m_CardAtPlace = [2, 3, 1, 4, 0];

    [At("Card{0}", RoleBrolla.HandCards)] private readonly Sprite[] m_Cards = null!;
    [At("Level")] private readonly Label m_Level = null!;
    [At("Rate")] private readonly Label m_Rate = null!;
    [At("Amount")] private readonly Label m_Amount = null!;
    [At("NoBet")] private readonly Node m_NoBet = null!;
    private readonly Node m_Node;
    private readonly Vector3[] m_Places;

    public CardHand(Node node)
    {
        m_Node = node;
        Lookup.Bind(this, node);
        m_Places = [.. m_Cards.Select(static card => card.Node.Place)];
        Clear();
    }

    /// <summary>Position on the screen.</summary>
    public Vector2 Place => Stage.PlaceOf(m_Node);

    public void Clear()
    {
        foreach (var card in m_Cards)
            card.Node.Shown = false;
        m_Level.Node.Shown = false;
        m_Rate.Node.Shown = false;
        m_Amount.Node.Shown = false;
        m_NoBet.Shown = false;
    }

    /// <summary>Deals a card: it flies from the deck to its position.</summary>
    public void Deal(ReadOnlySpan<byte> hand, int place)
    {
        var card = m_Cards[place];
        var node = card.Node;
        var end = m_Places[place];
        card.Name = place == HiddenPlace ? BackPicture : NameOf(CardAt(hand, place));
        node.Shown = true;
        node.Place = end;
        node.Scale = Vector3.One;
        card.Colour = Colour.White;
        var toDeck = m_DeckPlace - Stage.PlaceOf(node);
        var seconds = toDeck.Length() / DealSpeed;
        var turnedInDeck = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, 2.2f);
        var motions = node.Stage!.Motions;
        motions.Place(node, end + new Vector3(toDeck, 0), end, seconds, new(Ease.Out));
        motions.Turn(node, turnedInDeck, Quaternion.Identity, seconds, new(Ease.Out));
    }

    /// <summary>Turns over the card that is face down, and shows the hand's level.</summary>
    public void Reveal(ReadOnlySpan<byte> hand, int level)
    {
        const float halfTurn = 0.14f;
        var hidden = m_Cards[HiddenPlace];
        var face = NameOf(CardAt(hand, HiddenPlace));
        var motions = hidden.Node.Stage!.Motions;
        // A card without a width is seen from the side.
        var sideOn = new Vector3(0, 1.12f, 1);
        motions.Scale(hidden.Node, Vector3.One, sideOn, halfTurn, new(Ease.In, Done: ShowFace));
        motions.Scale(m_Node, null, new(1.12f), halfTurn, new(Ease.Out, Done: ShrinkBack));
        ShowLevel(level);
        motions.Scale(m_Level.Node, new(1.9f), Vector3.One, 0.35f, new(Ease.Spring, Delay: halfTurn));
        LiftTens(hand, level, seconds: 0.35f);

        void ShowFace()
        {
            hidden.Name = face;
            motions.Scale(hidden.Node, sideOn, Vector3.One, halfTurn, new(Ease.Out));
        }

        void ShrinkBack() => motions.Scale(m_Node, null, Vector3.One, 0.7f, new(Ease.Smooth, Delay: 0.3f));
    }

    /// <summary>Shows the whole hand face up at once, for a player who enters when betting is already closed.</summary>
    public void ShowAtOnce(ReadOnlySpan<byte> hand, int level)
    {
        for (var place = 0; place < m_Cards.Length; place++)
        {
            m_Cards[place].Name = NameOf(CardAt(hand, place));
            m_Cards[place].Node.Shown = true;
            m_Cards[place].Node.Place = m_Places[place];
            m_Cards[place].Colour = Colour.White;
        }
        ShowLevel(level);
        LiftTens(hand, level, seconds: 0);
    }

    /// <summary>Highlights a card: the highest one, which decides between hands of the same level.</summary>
    public void Highlight(ReadOnlySpan<byte> hand, int card)
    {
        for (var place = 0; place < m_Cards.Length; place++)
            if (CardAt(hand, place) == card)
                m_Cards[place].Colour = m_DecidingColour;
    }

    /// <summary>Shows what the player has won or lost with this hand.</summary>
    /// <param name="gain">0 if he hasn't bet on it.</param>
    /// <param name="mayBet">False if the player is the banker, who can't bet: then the hand isn't marked as one without
    /// a bet.</param>
    public void ShowGain(long gain, int rate, bool mayBet)
    {
        m_NoBet.Shown = gain == 0 && mayBet;
        m_Rate.Node.Shown = gain != 0;
        m_Amount.Node.Shown = gain != 0;
        m_Rate.Text = $"x{rate}";
        var sign = gain > 0 ? "+" : "";
        m_Amount.Text = sign + Money.Full.Write(gain);
        var yellow = new Colour(255, 255, 0);
        var colour = gain > 0 ? yellow : Colour.White;
        m_Rate.Colour = colour;
        m_Amount.Colour = colour;
    }

    private static string NameOf(byte card) =>
        card < CardCount ? string.Create(CultureInfo.InvariantCulture, $"Cards/Card_{card}") : BackPicture;

    /// <summary>
    /// Raises the three cards that make a multiple of ten, so that players see which two are counted.
    /// </summary>
    private void LiftTens(ReadOnlySpan<byte> hand, int level, float seconds)
    {
        var mayHaveTens = level is >= LowestLevelWithTens and <= HighestLevelWithTens;
        if (!mayHaveTens)
            return;
        var points = 0;
        for (var place = 0; place < TensCards; place++)
        {
            // Each rank has four cards, and a picture card counts ten.
            var rank = CardAt(hand, place) / 4 + 1;
            points += Math.Min(rank, 10);
        }
        if (points % 10 != 0)
            return;

        for (var place = 0; place < TensCards; place++)
        {
            var raised = m_Places[place] + new Vector3(0, LiftHeight, 0);
            m_Node.Stage!.Motions.Place(m_Cards[place].Node, null, raised, seconds, new(Ease.Spring));
        }
    }

    /// <summary>Returns the card of a hand that is shown at a position.</summary>
    private static byte CardAt(ReadOnlySpan<byte> hand, int place) => hand[m_CardAtPlace[place]];

    private void ShowLevel(int level)
    {
        var isKnown = level is >= 1 and <= 14;
        m_Level.Node.Shown = isKnown;
        m_Level.Text = isKnown ? StringTable.Instance.GetString($"Brolla_Level_{level}") : "";
    }
}
