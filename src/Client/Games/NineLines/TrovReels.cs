using System.Numerics;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.NineLines;

/// <summary>Draws the reels behind a lattice, the lines across them, and a lamp for each line beside them.</summary>
public sealed class TrovReels
{
    private const float Width = 164;
    private const float Height = 148;
    private const float FirstStopSeconds = 1.1f;
    private const float SecondsPerColumn = 0.3f;
    private const float SecondsPerRow = 0.1f;

    private readonly Node m_Reels;
    private readonly TrovCells m_Cells;
    private readonly Node m_Lattice;
    private readonly Node m_Lamps;
    private readonly Node[] m_Lines;

    /// <param name="reels">Contains the cells, the lattice with its lights, the lamps, and a template for a piece of a
    /// line.</param>
    public TrovReels(Node reels, Random chance)
    {
        m_Reels = reels;
        m_Lattice = reels.At("Lattice");
        m_Lamps = reels.At("Lamps");
        m_Cells = new(reels.At("Cells"), chance);
        m_Lines = new Node[NineLine.Count];
        var piece = reels.At("Lines/Piece");
        for (var line = 0; line < m_Lines.Length; line++)
        {
            m_Lines[line] = SlotLines.CreateLine(piece, line, NineLine.CellsOf(line), Width, Height);
            m_Lamps[line].Need<Sprite>().Colour = SlotLines.ColourOf(line);
        }
    }

    /// <summary>
    /// Rolls all cells. They stop column by column from the left, and in each column from the top down.
    /// </summary>
    public void Roll(Trov_CardType[] cells)
    {
        Clear();
        for (var i = 0; i < cells.Length; i++)
        {
            var column = i % SlotLines.Columns;
            var row = i / SlotLines.Columns;
            var stopSeconds = FirstStopSeconds + SecondsPerColumn * column + SecondsPerRow * row;
            m_Cells.Roll(i, cells[i], stopSeconds);
        }
    }

    public void Stop() => m_Cells.Stop();

    public void Update(float delta) => m_Cells.Update(delta);

    /// <summary>Turns off all lines and lights.</summary>
    public void Clear()
    {
        m_Cells.GreyOutOthers(null);
        for (var line = 0; line < m_Lines.Length; line++)
            ShowLine(line, isOn: false);
        foreach (var frame in m_Lattice.Children)
        {
            var light = frame[0];
            light.Shown = false;
        }
    }

    /// <summary>Shows only this winning line, and greys out all cells that aren't part of its win.</summary>
    public void ShowAlone(NineLine line)
    {
        Clear();
        m_Cells.GreyOutOthers(line.Marked());
        ShowWin(line, isAlone: true);
    }

    public void ShowWin(NineLine line, bool isAlone = false)
    {
        ShowLine(line.Number, isOn: true);
        LightCells(line.Marked(), line.Number, isAlone);
    }

    /// <summary>Position just below the symbol in a cell, in the window's coordinates.</summary>
    public Vector2 Below(byte cell) =>
        SlotLines.MiddleOf(cell, Width, Height) + new Vector2(m_Reels.Place.X, m_Reels.Place.Y - 52);

    /// <summary>Lights all cells in the first line's colour, for a win with the full screen.</summary>
    public void LightAllCells()
    {
        var allCells = Enumerable.Range(0, NineLine.Cells).Select(static cell => (byte)cell);
        LightCells(allCells, line: 0);
    }

    public void ShowLine(int line, bool isOn)
    {
        var light = m_Lamps[line][0];
        light.Shown = isOn;
        m_Lines[line].Shown = isOn;
    }

    private void LightCells(IEnumerable<byte> cells, int line, bool isAlone = false)
    {
        foreach (var cell in cells)
        {
            var light = m_Lattice[cell][0];
            light.Shown = true;
            light.Need<Sprite>().Colour = SlotLines.ColourOf(line);
            m_Cells.AnimateSymbol(cell, isAlone);
        }
    }
}
