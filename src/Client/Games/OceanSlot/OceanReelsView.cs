using System.Numerics;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.OceanSlot;

/// <summary>Draws the reels behind their portholes, and the lines across them.</summary>
public sealed class OceanReelsView
{
    /// <summary>Picture of each symbol. None, which is never shown, has the first one's.</summary>
    private static readonly string[] m_Pictures =
    [.. Enumerable.Range(0, (int)OceanSymbol.BONUS + 1).Select(static id => $"Ocean/Picture_{Math.Max(1, id)}")];

    private readonly Node m_Reels;
    private readonly Ploom_Card[] m_Cards;
    private readonly Node m_Cells;
    private readonly Node m_Holes;
    private readonly Node[] m_Lines;

    /// <param name="reels">Contains the cells, the portholes, and a template for a piece of a line.</param>
    public OceanReelsView(Node reels, Random chance)
    {
        m_Reels = reels;
        m_Cells = reels.At("Cells");
        m_Holes = reels.At("Holes");
        m_Cards = new Ploom_Card[Ploom_Card.Count];
        for (var number = 0; number < m_Cards.Length; number++)
            m_Cards[number] = new(number, chance);
        m_Lines = new Node[OceanLine.Count];
        var piece = reels.At("Lines/Piece");
        for (var line = 0; line < m_Lines.Length; line++)
        {
            var cells = OceanLine.CellsOf(line);
            m_Lines[line] = SlotLines.CreateLine(piece, line, cells, Ploom_Card.Width, Ploom_Card.Height);
        }
        ShowCells();
    }

    /// <param name="cells">The symbols to stop at, row by row from the top.</param>
    public void Spin(OceanSymbol[] cells, float seconds)
    {
        Clear();
        for (var i = 0; i < m_Cards.Length; i++)
            m_Cards[i].ShowSpin(i < cells.Length ? cells[i] : default, seconds);
    }

    public void Stop() => Array.ForEach(m_Cards, static card => card.StopSpin());

    public void Update(float delta)
    {
        foreach (var card in m_Cards)
            card.Update(delta);
        ShowCells();
    }

    /// <summary>Turns off all lines and lights.</summary>
    public void Clear()
    {
        foreach (var line in m_Lines)
            line.Shown = false;
        foreach (var hole in m_Holes.Children)
        {
            var light = hole[0];
            var largeSymbol = hole[1];
            light.Shown = false;
            largeSymbol.Shown = false;
        }
    }

    public void ShowLine(int line, bool isOn) => m_Lines[line].Shown = isOn;

    /// <summary>Position just below the symbol in a cell, in the window's coordinates.</summary>
    public Vector2 Below(byte cell) =>
        SlotLines.MiddleOf(cell, Ploom_Card.Width, Ploom_Card.Height)
        + new Vector2(m_Reels.Place.X, m_Reels.Place.Y - 58);

    /// <summary>
    /// Lights cells in a line's colour. Creatures in them pulse; any other symbol is shown enlarged, in front of its
    /// porthole.
    /// </summary>
    public void LightCells(IEnumerable<byte> cells, int line)
    {
        foreach (var cell in cells)
        {
            var light = m_Holes[cell][0];
            light.Shown = true;
            light.Need<Sprite>().Colour = SlotLines.ColourOf(line);
            var symbol = m_Cards[cell].Symbol;
            if (symbol < OceanSymbol.WILD)
            {
                SlotLines.Pulse(m_Cells[cell][0]);
                continue;
            }
            var large = m_Holes[cell][1];
            large.Need<Sprite>().Name = m_Pictures[(int)symbol];
            large.Shown = true;
            TweenControl.TweenScaleEffect(large, 0.4f, 0.6f, 1, isfrom: true, delaytime: 0);
        }
    }

    private void ShowCells()
    {
        for (var i = 0; i < m_Cards.Length; i++)
        {
            var card = m_Cards[i];
            var cell = m_Cells[i];
            const int middleColumn = 2;
            var column = i % OceanLine.Columns;
            var x = (column - middleColumn) * Ploom_Card.Width;
            // SeenY counts from the top row, which is one cell above the middle of the reels.
            var y = Ploom_Card.Height + card.SeenY;
            cell.Place = new(x, y, 0);
            cell[0].Need<Sprite>().Name = m_Pictures[(int)card.Symbol];
            // The picture is followed by captions for WILD and the symbols after it.
            var caption = card.Symbol - OceanSymbol.WILD + 1;
            for (var child = 1; child < cell.Children.Count; child++)
                cell[child].Shown = child == caption;
        }
    }
}
