using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games;

/// <summary>Draws a slot's lines over its reels, each in its own colour, and makes symbols pulse.</summary>
public static class SlotLines
{
    public const int Columns = 5;

    private static readonly Colour[] m_Colours =
    [
        .. new uint[]
        {
            0xffd24a, 0x5cf0ff, 0xff6a8a, 0x8dff6a, 0xff9a3c, 0xc58cff, 0x6aa8ff, 0xffffff, 0xf04434, 0x1fd0a0,
            0xff7af0, 0xc0a878, 0x4a64ff, 0xc8f03a, 0xb06030,
        }.Select(static rgb => new Colour((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb)),
    ];

    public static Colour ColourOf(int line) => m_Colours[line];

    /// <summary>
    /// Creates the drawing of a line, hidden at first. Each line is shifted a little, so that lines through the same
    /// cells stay apart.
    /// </summary>
    /// <param name="piece">Template for one segment of a line. The drawing is added to the same parent.</param>
    /// <param name="way">The line's cell in each column. Cells count from the top left, row after row.</param>
    public static Node Draw(Node piece, int number, ReadOnlySpan<byte> way, float width, float height)
    {
        var whole = new Node($"{number + 1}", piece.Parent) { Shown = false, Place = new(0, (number % 5 - 2) * 7, 0) };
        for (var i = 1; i < way.Length; i++)
        {
            var from = MiddleOf(way[i - 1], width, height);
            var to = MiddleOf(way[i], width, height);
            var part = piece.CopyUnder(whole);
            part.Shown = true;
            part.Place = new((from + to) / 2, 0);
            part.Turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(to.Y - from.Y, to.X - from.X));
            var sprite = part.Need<Sprite>();
            sprite.Size = new(Vector2.Distance(from, to) + 8, sprite.Size.Y);
            sprite.Colour = ColourOf(number);
        }
        return whole;
    }

    public static void Beat(Node symbol) =>
        symbol.Stage?.Motions.Scale(
            symbol,
            Vector3.One,
            new(1.14f),
            0.25f,
            new(Ease.Smooth, Done: () =>
                symbol.Stage?.Motions.Scale(symbol, null, Vector3.One, 0.25f, new(Ease.Smooth))
            )
        );

    /// <summary>Centre of a cell, relative to the centre of the reels.</summary>
    public static Vector2 MiddleOf(byte cell, float width, float height) =>
        new((cell % Columns - 2) * width, (1 - cell / Columns) * height);
}
