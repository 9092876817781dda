using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games;

/// <summary>Draws a slot's lines over its reels, each in its own colour, and makes symbols pulse.</summary>
public static class SlotLines
{
    public const int Columns = 5;

    private static readonly Colour[] m_Colours = ColoursOf([
        0xffd24a, 0x5cf0ff, 0xff6a8a, 0x8dff6a, 0xff9a3c,
        0xc58cff, 0x6aa8ff, 0xffffff, 0xf04434, 0x1fd0a0,
        0xff7af0, 0xc0a878, 0x4a64ff, 0xc8f03a, 0xb06030,
    ]);

    public static Colour ColourOf(int line) => m_Colours[line];

    /// <param name="values">Colours written as 0xRRGGBB.</param>
    internal static Colour[] ColoursOf(uint[] values) =>
        Array.ConvertAll(values, static rgb => new Colour((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb));

    /// <summary>
    /// Creates the drawing of a line, hidden at first. Each line is shifted a little, so that lines through the same
    /// cells stay apart.
    /// </summary>
    /// <param name="piece">Template for one segment of a line. The drawing is added to the same parent.</param>
    /// <param name="cells">The line's cell in each column. Cells count from the top left, row after row.</param>
    public static Node CreateLine(Node piece, int number, ReadOnlySpan<byte> cells, float width, float height)
    {
        const float overlap = 8;
        // Five different shifts, from -14 to 14 units.
        var shift = (number % 5 - 2) * 7;
        var line = new Node($"{number + 1}", piece.Parent) { Shown = false, Place = new(0, shift, 0) };
        for (var column = 1; column < cells.Length; column++)
        {
            var from = MiddleOf(cells[column - 1], width, height);
            var to = MiddleOf(cells[column], width, height);
            var angle = MathF.Atan2(to.Y - from.Y, to.X - from.X);
            var segment = piece.CopyUnder(line);
            segment.Shown = true;
            segment.Place = new((from + to) / 2, 0);
            segment.Turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, angle);
            var sprite = segment.Need<Sprite>();
            sprite.Size = new(Vector2.Distance(from, to) + overlap, sprite.Size.Y);
            sprite.Colour = ColourOf(number);
        }
        return line;
    }

    /// <summary>Makes a symbol grow and shrink back, once.</summary>
    public static void Pulse(Node symbol)
    {
        symbol.Stage?.Motions.Scale(symbol, Vector3.One, new(1.14f), 0.25f, new(Ease.Smooth, Done: ShrinkBack));

        void ShrinkBack() => symbol.Stage?.Motions.Scale(symbol, null, Vector3.One, 0.25f, new(Ease.Smooth));
    }

    /// <summary>Centre of a cell, relative to the centre of the reels.</summary>
    public static Vector2 MiddleOf(byte cell, float width, float height)
    {
        const int middleColumn = 2;
        const int middleRow = 1;
        var column = cell % Columns;
        var row = cell / Columns;
        return new((column - middleColumn) * width, (middleRow - row) * height);
    }
}
