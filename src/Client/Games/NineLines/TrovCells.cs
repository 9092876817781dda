using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.NineLines;

/// <summary>Rolling cells on the screen: those of the slot, and those in the bonus wheel's middle.</summary>
public sealed class TrovCells
{
    /// <summary>A frame has room for the gesture around the picture: so many of its sides.</summary>
    public const float FrameSize = 1.25f;

    private static readonly Colour[] m_Grounds =
        [.. new uint[] { 0xc81e46, 0x4a2a8c, 0x1c7a74, 0x2a6ab8, 0x1a8a8a, 0xc86a2a, 0x7a2a50, 0x2c4c8c, 0x6a4a24, 0x4a1030 }.Select(static rgb => new Colour((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb))];

    private readonly string[] m_Pictures = [.. Enumerable.Range(0, (int)Trov_CardType.Exit).Select(static symbol => RoleTrov.PictureOf((Trov_CardType)symbol))];
    private readonly string[][] m_Frames;
    private readonly Vector2 m_Size;
    private readonly Node[] m_Nodes;
    private readonly Trov_Card[] m_Cards;

    /// <param name="cells">Each with two places for a symbol.</param>
    public TrovCells(Node cells, Random chance)
    {
        m_Nodes = [.. cells.Children];
        m_Cards = Array.ConvertAll(m_Nodes, _ => new Trov_Card(chance));
        m_Frames = Array.ConvertAll(m_Pictures, static picture => Enumerable.Range(0, Trov_Card.Frames).Select(frame => $"{picture}/{frame}").ToArray());
        m_Size = m_Nodes[0][0][1].Need<Sprite>().Size;
        Update(0);
    }

    public void Roll(int cell, Trov_CardType symbol, float seconds) => m_Cards[cell].ShowRandomAnim(symbol, seconds);

    public void Stop() => Array.ForEach(m_Cards, static card => card.StopRandomAnim());

    public void Update(float delta)
    {
        for (var i = 0; i < m_Cards.Length; i++)
        {
            var (card, node) = (m_Cards[i], m_Nodes[i]);
            card.Update(delta);
            var height = node[0][0].Need<Sprite>().Size.Y;
            Show(node[0], card.Symbol, card.Frame);
            node[0].Place = new(0, card.Y * height, 0);
            node[1].Shown = card.Y != 0;
            if (card.Y == 0)
                continue;
            // When a symbol lands, it dips a little, and its own ground closes the gap above it.
            Show(node[1], card.IsRolling ? card.Leaving : card.Symbol);
            node[1].Place = new(0, (card.Y > 0 ? card.Y - 1 : card.Y + 1) * height, 0);
        }
    }

    /// <summary>Only some of them are in the light; null for all.</summary>
    public void Light(IReadOnlyCollection<byte>? cells)
    {
        for (var i = 0; i < m_Nodes.Length; i++)
            m_Nodes[i].SetGrey(cells?.Contains((byte)i) == false);
    }

    /// <param name="isAlone">Its line is shown alone: more is to come.</param>
    public void Act(int cell, bool isAlone)
    {
        if (isAlone)
            m_Cards[cell].ShowCharacterAnim1();
        else
            m_Cards[cell].ShowCharcterAnim();
    }

    /// <param name="place">With a ground, a picture and the wild's word.</param>
    private void Show(Node place, Trov_CardType symbol, int frame = -1)
    {
        place[0].Need<Sprite>().Colour = m_Grounds[(int)symbol];
        var sprite = place[1].Need<Sprite>();
        sprite.Name = frame < 0 ? m_Pictures[(int)symbol] : m_Frames[(int)symbol][frame];
        sprite.Size = frame < 0 ? m_Size : m_Size * FrameSize;
        place[2].Shown = symbol == Trov_CardType.Trov;
    }
}
