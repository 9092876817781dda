using System.Globalization;
using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Cards;

/// <summary>One of the five hands on the table, and what it turned out to be worth.</summary>
public sealed class CardHand
{
    /// <summary>This place stays face down until the hand is turned over.</summary>
    private const int Hidden = 3;

    private const string Back = "Cards/CardBack";

    /// <summary>Window units a second.</summary>
    private const float Speed = 1080;

    private static readonly Vector2 m_Deck = new(-180, 198);

    // Which of the hand's cards lies at each place.
    private static readonly int[] m_Order = [2, 3, 1, 4, 0];

    [At("Card{0}", RoleBrolla.HandCards)] private readonly Sprite[] m_Cards = null!;
    [At("Level")] private readonly Label m_Level = null!;
    [At("Rate")] private readonly Label m_Rate = null!;
    [At("Amount")] private readonly Label m_Amount = null!;
    private readonly Node m_Node;
    private readonly Vector3[] m_Places;

    public CardHand(Node node)
    {
        m_Node = node;
        Lookup.Bind(this, node);
        m_Places = [.. m_Cards.Select(static card => card.Node.Place)];
        Clear();
    }

    /// <summary>On the screen.</summary>
    public Vector2 Place => Stage.PlaceOf(m_Node);

    /// <summary>Which of a hand's five cards lies at a place.</summary>
    public static int CardAt(int place) => m_Order[place];

    public void Clear()
    {
        foreach (var card in m_Cards)
            card.Node.Shown = false;
        m_Level.Node.Shown = m_Rate.Node.Shown = m_Amount.Node.Shown = false;
    }

    /// <summary>A card flies from the deck to its place.</summary>
    public void Deal(ReadOnlySpan<byte> hand, int place)
    {
        var card = m_Cards[place];
        var (node, to) = (card.Node, m_Places[place]);
        card.Name = place == Hidden ? Back : NameOf(hand[m_Order[place]]);
        (node.Shown, node.Place, node.Scale) = (true, to, Vector3.One);
        var way = m_Deck - Stage.PlaceOf(node);
        var motions = node.Stage!.Motions;
        motions.Place(node, to + new Vector3(way, 0), to, way.Length() / Speed, new(Ease.Out));
        motions.Turn(node, Quaternion.CreateFromAxisAngle(Vector3.UnitZ, 2.2f), Quaternion.Identity, way.Length() / Speed, new(Ease.Out));
    }

    /// <summary>Turns over what lies face down.</summary>
    public void Reveal(ReadOnlySpan<byte> hand, int level)
    {
        const float half = 0.14f;
        var hidden = m_Cards[Hidden];
        var motions = hidden.Node.Stage!.Motions;
        var face = NameOf(hand[m_Order[Hidden]]);
        motions.Scale(hidden.Node, new(1, 1, 1), new(0, 1.12f, 1), half, new(Ease.In, Done: () =>
        {
            hidden.Name = face;
            motions.Scale(hidden.Node, new(0, 1.12f, 1), Vector3.One, half, new(Ease.Out));
        }));
        motions.Scale(m_Node, null, new(1.12f), half, new(Ease.Out, Done: () => motions.Scale(m_Node, null, Vector3.One, 0.7f, new(Ease.Smooth, 0.3f))));
        ShowLevel(level);
        motions.Scale(m_Level.Node, new(1.9f), Vector3.One, 0.35f, new(Ease.Spring, half));
    }

    /// <summary>The whole hand at once, as somebody finds it who comes in late.</summary>
    public void Show(ReadOnlySpan<byte> hand, int level)
    {
        for (var place = 0; place < m_Cards.Length; place++)
        {
            m_Cards[place].Name = NameOf(hand[m_Order[place]]);
            m_Cards[place].Node.Shown = true;
        }
        ShowLevel(level);
    }

    /// <summary>What the player has won or lost with it; 0 when he has not bet there.</summary>
    public void ShowGain(long gain, int rate)
    {
        m_Rate.Node.Shown = m_Amount.Node.Shown = gain != 0;
        m_Rate.Text = $"x{rate}";
        m_Amount.Text = (gain > 0 ? "+" : "") + Money.Full.Write(gain);
        m_Rate.Colour = m_Amount.Colour = gain > 0 ? new(255, 255, 0) : Colour.White;
    }

    private static string NameOf(byte card) => string.Create(CultureInfo.InvariantCulture, $"Cards/Card_{card}");

    private void ShowLevel(int level)
    {
        m_Level.Node.Shown = level is >= 1 and <= 14;
        m_Level.Text = m_Level.Node.Shown ? StringTable.Instance.GetString($"Brolla_Level_{level}") : "";
    }
}
