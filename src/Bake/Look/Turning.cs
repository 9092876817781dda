using System.Numerics;
using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>
/// Shows a painting as a thick disc that turns about its vertical axis, with the same picture on both sides, like a
/// coin in the air.
/// </summary>
public static class Turning
{
    /// <summary>Fraction of the picture's width.</summary>
    private const float Thickness = 0.1f;

    /// <summary>
    /// The turned disc. Its methods tell which column of the painting is visible on the front and on the back.
    /// </summary>
    /// <param name="Width">Width of the painting.</param>
    /// <param name="Sin">Sine of the angle by which the disc is turned.</param>
    /// <param name="Cos">Cosine of that angle, at least 0.</param>
    private readonly record struct TurnedDisc(int Width, float Sin, float Cos)
    {
        // The front is half the thickness in front of the axis, so turning the disc shifts it sideways. The back is
        // shifted by the same distance in the opposite direction.
        private float Shift => Thickness / 2 * Width * Sin;

        public int FrontColumn(int x) => Column(x - Shift);

        public int BackColumn(int x) => Column(x + Shift);

        public Vector3 Turn(Vector3 normal)
        {
            var x = normal.X * Cos + normal.Z * Sin;
            var z = normal.Z * Cos - normal.X * Sin;
            return Vector3.Normalize(new(x, normal.Y, z));
        }

        /// <summary>Returns which column appears at x on a side that isn't shifted.</summary>
        private int Column(float x)
        {
            // Turning makes the picture narrower. Seen from the edge, it would have no width at all.
            var narrowing = Math.Max(Cos, 0.02f);
            var middle = Width / 2f;
            var fromMiddle = (x - middle) / narrowing;
            return (int)MathF.Floor(fromMiddle + middle);
        }
    }

    public static unsafe SKBitmap Show(Painting painting, float turns, int size)
    {
        var body = Body.Join([.. painting.Parts.Select(part => part.Body)]);
        var width = painting.Size.Width;
        var height = painting.Size.Height;

        // Both sides look the same, so whole half turns are left out. The rest is at most a quarter turn either way.
        var halfTurns = turns * 2;
        var restInHalfTurns = halfTurns - MathF.Round(halfTurns);
        var (sin, cos) = MathF.SinCos(MathF.PI * restInHalfTurns);
        var disc = new TurnedDisc(width, sin, cos);

        using var lit = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        lit.Erase(SKColors.Transparent);
        var pixels = new Span<uint>((void*)lit.GetPixels(), width * height);
        for (var y = body.Area.Top; y < body.Area.Bottom; y++)
            ShowRow(pixels.Slice(y * width, width), body, y, height, disc);
        var longer = Math.Max(width, height);
        return lit.Resize(
            new SKSizeI(size * width / longer, size * height / longer),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
        );
    }

    /// <summary>Draws one row of the turned disc.</summary>
    /// <param name="height">Height of the whole picture.</param>
    private static void ShowRow(Span<uint> pixels, Body body, int y, int height, TurnedDisc disc)
    {
        var area = body.Area;
        var row = (y - area.Top) * area.Width;
        var colours = body.Colours.AsSpan(row, area.Width);
        var normals = body.Normals.AsSpan(row, area.Width);

        var firstFilled = FindFilled(colours);
        if (firstFilled < 0)
            return;

        var edge = EdgeColour(colours[firstFilled], y, height, disc.Sin, disc.Cos);
        // For each column, how many before it are filled.
        var filledBefore = CountFilled(colours);
        for (var x = 0; x < pixels.Length; x++)
        {
            // The front shows one column and the back another. The columns between them belong to the edge. If none of
            // all these is filled, the disc isn't visible here.
            var front = disc.FrontColumn(x) - area.Left;
            var back = disc.BackColumn(x) - area.Left;
            if (!AnyFilled(filledBefore, Math.Min(front, back), Math.Max(front, back)))
                continue;

            // A pixel of the turned disc shows one or several columns of the painting.
            var nextFront = disc.FrontColumn(x + 1) - area.Left;
            var end = Math.Max(nextFront, front + 1);
            var (colour, normal) = Blend(colours, normals, front, end);

            var shown = PutBefore(edge, colour, disc.Turn(normal));
            pixels[x] = Light.Pack(new(shown, 1));
        }
    }

    /// <summary>
    /// Returns the disc's painted side in the light, before its edge: where the painting is transparent, the edge is
    /// visible.
    /// </summary>
    private static Vector3 PutBefore(Vector3 edge, Vector4 colour, Vector3 normal)
    {
        if (colour.W == 0)
            return edge;
        var opaque = colour.AsVector3() / colour.W;
        var face = Light.Apply(opaque, normal);
        return face * colour.W + edge * (1 - colour.W);
    }

    /// <summary>
    /// Returns the average colour of some columns, and the sum of their normals. Columns outside the row count as
    /// transparent.
    /// </summary>
    private static (Vector4 Colour, Vector3 Normal) Blend(
        ReadOnlySpan<Vector4> colours,
        ReadOnlySpan<Vector3> normals,
        int start,
        int end
    )
    {
        var colour = Vector4.Zero;
        var normal = Vector3.Zero;
        for (var i = Math.Max(start, 0); i < Math.Min(end, colours.Length); i++)
        {
            colour += colours[i] / (end - start);
            normal += normals[i];
        }
        return (colour, normal);
    }

    /// <summary>Whether a pixel belongs to the disc, rather than to the transparent area around it.</summary>
    private static bool IsFilled(Vector4 colour) => colour.W >= 0.5f;

    /// <summary>Returns the index of the first filled pixel in a row; -1 if there is none.</summary>
    private static int FindFilled(ReadOnlySpan<Vector4> colours)
    {
        for (var i = 0; i < colours.Length; i++)
            if (IsFilled(colours[i]))
                return i;
        return -1;
    }

    /// <summary>
    /// Returns for each pixel of a row, and for the row's end, how many of the pixels before it are filled.
    /// </summary>
    private static int[] CountFilled(ReadOnlySpan<Vector4> colours)
    {
        var filledBefore = new int[colours.Length + 1];
        for (var i = 0; i < colours.Length; i++)
        {
            var count = IsFilled(colours[i]) ? 1 : 0;
            filledBefore[i + 1] = filledBefore[i] + count;
        }
        return filledBefore;
    }

    /// <summary>
    /// Whether any pixel from the first to the last is filled. Both may be outside the row, where nothing is filled.
    /// </summary>
    /// <param name="filledBefore">See <see cref="CountFilled"/>.</param>
    private static bool AnyFilled(int[] filledBefore, int first, int last)
    {
        var length = filledBefore.Length - 1;
        var start = Math.Clamp(first, 0, length);
        var end = Math.Clamp(last + 1, 0, length);
        return filledBefore[end] > filledBefore[start];
    }

    /// <summary>Colour of the disc's edge in one row of pixels, lit as part of a round rim.</summary>
    private static Vector3 EdgeColour(Vector4 colour, int y, int height, float sin, float cos)
    {
        // The rim is a circle with radius 1 around 0. The row meets it at this height, and this far from the axis.
        var up = Math.Clamp(1 - 2f * y / height, -1, 1);
        var across = MathF.Sqrt(1 - up * up);

        // Where the edge is visible: on the left (-1) if the front is turned to the right. 0 if the disc isn't turned.
        var side = -MathF.Sign(sin);
        var x = side * across * cos;

        // Towards the viewer. The small addition keeps the normal from being 0, which has no direction: in the middle
        // row of a disc that isn't turned, all three values would be 0.
        const float addition = 0.01f;
        var z = across * MathF.Abs(sin) + addition;
        var normal = Vector3.Normalize(new(x, up, z));

        // The edge is a little darker than the face. The colour was multiplied by its alpha, which is undone here.
        var darker = 0.85f * colour.AsVector3();
        var opaque = darker / colour.W;
        return Light.Apply(opaque, normal);
    }
}
