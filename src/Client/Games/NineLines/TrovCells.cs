using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.NineLines;

/// <summary>Draws rolling cells: those of the slot, and those in the middle of the bonus wheel.</summary>
public sealed class TrovCells
{
    /// <summary>
    /// Size of an animation frame relative to the still picture: frames have a margin for the symbol's gesture.
    /// </summary>
    public const float FrameSize = 1.25f;

    /// <summary>Background colour of each symbol.</summary>
    private static readonly Colour[] m_Grounds = SlotLines.ColoursOf([
        0xc81e46, 0x4a2a8c, 0x1c7a74, 0x2a6ab8, 0x1a8a8a, 0xc86a2a, 0x7a2a50, 0x2c4c8c, 0x6a4a24, 0x4a1030,
    ]);

    /// <summary>Picture of each symbol.</summary>
    private readonly string[] m_Pictures = new string[(int)Trov_CardType.Exit];

    /// <summary>Animation frames of each symbol.</summary>
    private readonly string[][] m_Frames;
    private readonly Vector2 m_Size;
    private readonly Node[] m_Nodes;
    private readonly Trov_Card[] m_Cards;

    /// <param name="cells">Its children are the cells. Each has two nodes for symbols, since two are visible while the
    /// cell rolls.</param>
    public TrovCells(Node cells, Random chance)
    {
        m_Nodes = [.. cells.Children];
        m_Cards = new Trov_Card[m_Nodes.Length];
        for (var cell = 0; cell < m_Cards.Length; cell++)
            m_Cards[cell] = new(chance);
        for (var symbol = 0; symbol < m_Pictures.Length; symbol++)
            m_Pictures[symbol] = RoleTrov.PictureOf((Trov_CardType)symbol);
        m_Frames = Array.ConvertAll(m_Pictures, FramesOf);
        // All cells look the same. The picture is the second node of a symbol.
        var firstSymbol = m_Nodes[0][0];
        var picture = firstSymbol[1];
        m_Size = picture.Need<Sprite>().Size;
        Update(0);
    }

    public void Roll(int cell, Trov_CardType symbol, float seconds) => m_Cards[cell].ShowRandomAnim(symbol, seconds);

    public void Stop() => Array.ForEach(m_Cards, static card => card.StopRandomAnim());

    public void Update(float delta)
    {
        for (var i = 0; i < m_Cards.Length; i++)
        {
            var card = m_Cards[i];
            var first = m_Nodes[i][0];
            var second = m_Nodes[i][1];
            card.Update(delta);
            var height = first[0].Need<Sprite>().Size.Y;
            ShowSymbol(first, card.Symbol, card.Frame);
            first.Place = new(0, card.Y * height, 0);
            second.Shown = card.Y != 0;
            if (card.Y == 0)
                continue;
            // While the cell rolls, the second node shows the symbol that leaves it. After landing, the symbol dips,
            // and a copy of it fills the gap above.
            ShowSymbol(second, card.IsRolling ? card.Leaving : card.Symbol);
            var secondY = card.Y > 0 ? card.Y - 1 : card.Y + 1;
            second.Place = new(0, secondY * height, 0);
        }
    }

    /// <summary>Greys out all cells except <paramref name="cells"/>; null greys out none.</summary>
    public void GreyOutOthers(IReadOnlyCollection<byte>? cells)
    {
        for (var i = 0; i < m_Nodes.Length; i++)
            m_Nodes[i].SetGrey(cells?.Contains((byte)i) == false);
    }

    /// <param name="isAlone">True while only one winning line is shown: the symbol just glints. Otherwise it plays its
    /// whole gesture.</param>
    public void AnimateSymbol(int cell, bool isAlone)
    {
        if (isAlone)
            m_Cards[cell].ShowCharacterAnim1();
        else
            m_Cards[cell].ShowCharcterAnim();
    }

    private static string[] FramesOf(string picture) =>
        [.. Enumerable.Range(0, Trov_Card.Frames).Select(frame => $"{picture}/{frame}")];

    /// <param name="node">Contains the background, the symbol's picture, and a caption that only the wild
    /// shows.</param>
    /// <param name="frame">Index of the animation frame to show; -1 for the still picture.</param>
    private void ShowSymbol(Node node, Trov_CardType symbol, int frame = -1)
    {
        node[0].Need<Sprite>().Colour = m_Grounds[(int)symbol];
        var sprite = node[1].Need<Sprite>();
        var isStill = frame < 0;
        sprite.Name = isStill ? m_Pictures[(int)symbol] : m_Frames[(int)symbol][frame];
        sprite.Size = isStill ? m_Size : m_Size * FrameSize;
        node[2].Shown = symbol == Trov_CardType.Trov;
    }
}
