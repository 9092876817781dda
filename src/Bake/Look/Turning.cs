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

    public static unsafe SKBitmap Show(Painting painting, float turns, int size)
    {
        var body = Body.Join([.. painting.Parts.Select(part => part.Body)]);
        var width = painting.Size.Width;
        var height = painting.Size.Height;

        // Both sides look the same, so the angle is at most 90 degrees either way.
        var halfTurns = turns * 2;
        var angle = MathF.PI * (halfTurns - MathF.Round(halfTurns));

        using var lit = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        lit.Erase(SKColors.Transparent);
        var pixels = new Span<uint>((void*)lit.GetPixels(), width * height);
        for (var y = body.Area.Top; y < body.Area.Bottom; y++)
            ShowRow(pixels.Slice(y * width, width), body, y, height, angle);
        var longer = Math.Max(width, height);
        return lit.Resize(
            new SKSizeI(size * width / longer, size * height / longer),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
        );
    }

    /// <summary>Draws one row of the turned disc.</summary>
    /// <param name="height">Height of the whole picture.</param>
    private static void ShowRow(Span<uint> pixels, Body body, int y, int height, float angle)
    {
        var width = pixels.Length;
        var (sin, cos) = MathF.SinCos(angle);

        // The front is half the thickness in front of the axis, so turning the disc shifts it sideways. The back is
        // shifted by the same distance in the opposite direction.
        var shift = Thickness / 2 * width * sin;

        var row = (y - body.Area.Top) * body.Area.Width;
        var colours = body.Colours.AsSpan(row, body.Area.Width);
        var normals = body.Normals.AsSpan(row, body.Area.Width);

        var firstFilled = FindFilled(colours);
        if (firstFilled < 0)
            return;

        var edge = EdgeColour(colours[firstFilled], y, height, sin, cos);
        var filledBefore = CountFilled(colours);
        for (var x = 0; x < width; x++)
        {
            if (!IsOnDisc(x))
                continue;

            // A pixel of the turned disc shows several columns of the painting.
            var start = Column(x, shift);
            var end = Math.Max(Column(x + 1, shift), start + 1);
            var (colour, normal) = Blend(colours, normals, start, end);

            // Where the picture is transparent, the edge is visible behind it.
            var shown = edge;
            if (colour.W > 0)
            {
                var opaque = colour.AsVector3() / colour.W;
                var face = Light.Apply(opaque, TurnNormal(normal));
                shown = face * colour.W + edge * (1 - colour.W);
            }
            pixels[x] = Light.Pack(new(shown, 1));
        }

        // Whether the front, the back or the edge between them is visible at x: whether any pixel is filled from the
        // column that the front shows there to the one that the back shows.
        bool IsOnDisc(int x)
        {
            var front = Column(x, shift);
            var back = Column(x, -shift);
            var first = Math.Clamp(Math.Min(front, back), 0, body.Area.Width);
            var end = Math.Clamp(Math.Max(front, back) + 1, 0, body.Area.Width);
            return AnyFilled(first, end);
        }

        // Whether any column from the first to the one before the end is filled.
        bool AnyFilled(int first, int end) => filledBefore[end] > filledBefore[first];

        // Returns which column of the body appears at x, on a side of the disc that is shifted by this distance.
        int Column(int x, float distance)
        {
            var fromMiddle = (x - distance - width / 2f) / Math.Max(cos, 0.02f);
            return (int)MathF.Floor(fromMiddle + width / 2f) - body.Area.Left;
        }

        Vector3 TurnNormal(Vector3 normal)
        {
            var x = normal.X * cos + normal.Z * sin;
            var z = normal.Z * cos - normal.X * sin;
            return Vector3.Normalize(new(x, normal.Y, z));
        }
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

    /// <summary>Colour of the disc's edge in one row of pixels, lit as part of a round rim.</summary>
    private static Vector3 EdgeColour(Vector4 colour, int y, int height, float sin, float cos)
    {
        // The rim is a circle with radius 1 around 0. The row meets it at this height, and this far from the axis.
        var up = Math.Clamp(1 - 2f * y / height, -1, 1);
        var across = MathF.Sqrt(1 - up * up);

        // If the front is turned to the right, the edge is visible on the left.
        var side = -MathF.Sign(sin);
        var x = side * across * cos;

        // Towards the viewer. In the middle row of a disc that isn't turned, x, up and this would all be 0 without the
        // minimum, and the normal would have no direction.
        const float leastZ = 0.01f;
        var z = across * MathF.Abs(sin) + leastZ;
        var normal = Vector3.Normalize(new(x, up, z));

        // The edge is a little darker than the face. The colour was multiplied by its alpha, which is undone here.
        var darker = 0.85f * colour.AsVector3();
        var opaque = darker / colour.W;
        return Light.Apply(opaque, normal);
    }
}
