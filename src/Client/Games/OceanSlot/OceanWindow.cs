/*
 * Keeps a card for each reel cell and copies the cards' heights and symbols to scene nodes, while
 * the lines are built once and then only switched on and off. Spin and Stop change only the cards
 * and the lights, so reels move on screen only when Update runs and calls Show. Cards, cell nodes,
 * holes and the ways of the lines share one numbering, row by row from the top left.
 */
using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.OceanSlot;

/// <summary>The reels behind their portholes, and the lines that can be lit across them.</summary>
public sealed class OceanWindow
{
    private static readonly Colour[] m_Colours =
        [.. new uint[] { 0xffd24a, 0x5cf0ff, 0xff6a8a, 0x8dff6a, 0xff9a3c, 0xc58cff, 0x6aa8ff, 0xfff28a }.Select(static rgb => new Colour((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb))];

    /// <summary>
    /// None has the value 0 and borrows picture 1, so a card whose symbol is None still finds a
    /// picture.
    /// </summary>
    private static readonly string[] m_Pictures = [.. Enumerable.Range(0, (int)OceanSymbol.BONUS + 1).Select(static symbol => $"Ocean/Picture_{Math.Max(1, symbol)}")];

    private readonly Ploom_Card[] m_Cards;
    private readonly Node m_Cells;
    private readonly Node m_Holes;
    private readonly Node[] m_Lines;

    /// <param name="reels">With the cells, the holes, and a piece of a line.</param>
    public OceanWindow(Node reels, Random chance)
    {
        (m_Cells, m_Holes) = (reels.At("Cells"), reels.At("Holes"));
        m_Cards = [.. Enumerable.Range(0, Ploom_Card.Count).Select(number => new Ploom_Card(number, chance))];
        m_Lines = [.. Enumerable.Range(0, OceanLine.Count).Select(number => Draw(reels.At("Lines/Piece"), new(number, default, 0, false)))];
        Show();
    }

    /// <param name="cells">The top row first.</param>
    public void Spin(OceanSymbol[] cells, float seconds)
    {
        Clear();
        // Cards past the end of the array get None; those of the fourth row never show it, because
        // they ignore their landing symbol.
        for (var i = 0; i < m_Cards.Length; i++)
            m_Cards[i].ShowSpin(i < cells.Length ? cells[i] : default, seconds);
    }

    public void Stop() => Array.ForEach(m_Cards, static card => card.StopSpin());

    public void Update(float delta)
    {
        foreach (var card in m_Cards)
            card.Update(delta);
        Show();
    }

    /// <summary>Puts out all lights.</summary>
    public void Clear()
    {
        foreach (var line in m_Lines)
            line.Shown = false;
        foreach (var hole in m_Holes.Children)
            hole[0].Shown = false;
    }

    public void ShowLine(int line, bool isOn) => m_Lines[line].Shown = isOn;

    /// <summary>Lights cells in a line's colour and lets what is in them beat.</summary>
    public void Light(IEnumerable<byte> cells, int line)
    {
        foreach (var cell in cells)
        {
            var light = m_Holes[cell][0];
            light.Shown = true;
            light.Need<Sprite>().Colour = ColourOf(line);
            var symbol = m_Cells[cell][0];
            // The stage is looked up again in the callback, as the symbol may have left it by
            // then.
            symbol.Stage?.Motions.Scale(symbol, Vector3.One, new(1.14f), 0.25f, new(Ease.Smooth, Done: () => symbol.Stage?.Motions.Scale(symbol, null, Vector3.One, 0.25f, new(Ease.Smooth))));
        }
    }

    private static Colour ColourOf(int line) => m_Colours[line % m_Colours.Length];

    /// <summary>
    /// Cell 0 is at (-416, 160), and cell 7, in the middle of the reels, at (0, 0).
    /// </summary>
    private static Vector2 MiddleOf(byte cell) => new((cell % OceanLine.Columns - 2) * Ploom_Card.Width, (1 - cell / OceanLine.Columns) * Ploom_Card.Height);

    /// <summary>Lines that share a way through a cell lie beside each other.</summary>
    private static Node Draw(Node piece, OceanLine line)
    {
        var whole = new Node($"{line.Number + 1}", piece.Parent) { Shown = false, Place = new(0, (line.Number % 5 - 2) * 7, 0) };
        for (var i = 1; i < OceanLine.Columns; i++)
        {
            var (from, to) = (MiddleOf(line.Way[i - 1]), MiddleOf(line.Way[i]));
            var part = piece.CopyUnder(whole);
            part.Shown = true;
            part.Place = new((from + to) / 2, 0);
            part.Turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(to.Y - from.Y, to.X - from.X));
            var sprite = part.Need<Sprite>();
            // The extra 8 lets a piece reach 4 past both cell middles, so that pieces meet at the
            // corners. Neighbours in one row are 208 apart and get 216; one row up or down makes
            // it about 270.
            sprite.Size = new(Vector2.Distance(from, to) + 8, sprite.Size.Y);
            sprite.Colour = ColourOf(line.Number);
        }
        return whole;
    }

    private void Show()
    {
        for (var i = 0; i < m_Cards.Length; i++)
        {
            var (card, cell) = (m_Cards[i], m_Cells[i]);
            cell.Place = new((i % OceanLine.Columns - 2) * Ploom_Card.Width, Ploom_Card.Height + card.Y, 0);
            cell[0].Need<Sprite>().Name = m_Pictures[(int)card.Symbol];
            // Children from 1 on belong to WILD, SCATTER and BONUS, in the enum's order: for
            // SCATTER (11) only child 2 is shown, because 10 + 2 - 1 = 11.
            for (var word = 1; word < cell.Children.Count; word++)
                cell[word].Shown = (int)card.Symbol == (int)OceanSymbol.WILD + word - 1;
        }
    }
}
