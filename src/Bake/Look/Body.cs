using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>
/// A layer of a drawing, or several, with colours and the shape of the surface. It covers only its own area of the
/// whole picture.
/// </summary>
public sealed class Body(SKRectI area)
{
    // Thresholds for colour edges, which crease the surface: a crease begins at the first, and has its full depth from
    // the second on. They are compared with the colour differences summed over the channels (0 to 255 each) and both
    // directions.
    private const float FaintEdge = 60;
    private const float FullEdge = 180;

    // How far from an edge the surface still rises, as a fraction of the picture's longer side.
    private const float PillowReach = 0.35f;

    // How much higher a layer is than its inflated outline. Both values are multiplied by the finish's Round.
    private const float BodyHeight = 4.2f;

    public SKRectI Area { get; } = area;

    /// <summary>Premultiplied, 0 to 1.</summary>
    public Vector4[] Colours { get; } = new Vector4[area.Width * area.Height];

    /// <summary>
    /// Surface normals: x to the right, y up, z towards the viewer. Each is as long as the pixel's alpha.
    /// </summary>
    public Vector3[] Normals { get; } = new Vector3[area.Width * area.Height];

    /// <summary>
    /// Gives a flat layer its shape; returns null if the layer is empty. All lengths are proportional to the picture's
    /// longer side.
    /// </summary>
    public static Body? Of(SKBitmap flat, Finish finish)
    {
        var bounds = Bounds(flat);
        if (bounds is null)
            return null;

        var area = bounds.Value;
        var heights = Heights(flat, area, finish);
        var pixels = flat.GetPixelSpan();
        var body = new Body(area);
        for (var y = 0; y < area.Height; y++)
            for (var x = 0; x < area.Width; x++)
            {
                var i = y * area.Width + x;
                var firstByte = FirstByte(flat, area, i);
                var pixel = pixels.Slice(firstByte, 4);
                if (pixel[3] == 0)
                    continue;

                // The layer's colours are premultiplied, but are dyed without the alpha.
                var alpha = pixel[3] / 255f;
                var colour = new Vector3(pixel[0], pixel[1], pixel[2]) / (255 * alpha);
                var dyed = finish.Dye(colour);
                body.Colours[i] = new(dyed * alpha, alpha);
                body.Normals[i] = alpha * NormalAt(heights, area.Width, area.Height, x, y);
            }
        return body;
    }

    /// <summary>Combines bodies into one. Later ones cover earlier ones.</summary>
    public static Body Join(IReadOnlyList<Body> bodies)
    {
        var area = bodies.Select(body => body.Area).Aggregate(SKRectI.Union);
        var whole = new Body(area);
        foreach (var body in bodies)
            for (var i = 0; i < body.Colours.Length; i++)
            {
                var (x, y) = body.Area.PixelAt(i);
                var pixel = area.IndexOf(x, y);
                var transparency = 1 - body.Colours[i].W;
                whole.Colours[pixel] = body.Colours[i] + transparency * whole.Colours[pixel];
                whole.Normals[pixel] = body.Normals[i] + transparency * whole.Normals[pixel];
            }
        return whole;
    }

    public bool Touches(Body other)
    {
        var shared = SKRectI.Intersect(Area, other.Area);
        for (var y = shared.Top; y < shared.Bottom; y++)
            for (var x = shared.Left; x < shared.Right; x++)
                if (IsFilled(x, y) && other.IsFilled(x, y))
                    return true;
        return false;
    }

    /// <summary>Whether a pixel of the whole picture, which must be in the body's area, isn't transparent.</summary>
    private bool IsFilled(int x, int y) => Colours[Area.IndexOf(x, y)].W > 0;

    /// <summary>Returns the height of the surface at each pixel of the layer's area, in pixels.</summary>
    private static float[] Heights(SKBitmap flat, SKRectI area, Finish finish)
    {
        var width = area.Width;
        var height = area.Height;
        var size = Math.Max(flat.Width, flat.Height);
        var inside = OpaquePixels(flat, area);
        var balloon = Balloon.Blow(inside, width, height);

        // Between two colour edges, the surface also bulges like a pillow.
        var reach = PillowReach * finish.Round * size;
        var pillowHeight = finish.Inner * reach;
        var distances = EdgeDistances(flat, area, inside, reach);
        var heights = new float[balloon.Length];
        for (var i = 0; i < heights.Length; i++)
        {
            var pillow = Pillow(distances[i], reach, pillowHeight);
            heights[i] = BodyHeight * finish.Round * balloon[i] + pillow;
        }

        Field.Blur(heights, width, height, radius: Math.Max(1, size / 170));
        return heights;
    }

    /// <summary>Returns for each pixel of the area whether it is at least half opaque.</summary>
    private static bool[] OpaquePixels(SKBitmap flat, SKRectI area)
    {
        var pixels = flat.GetPixelSpan();
        var isOpaque = new bool[area.Width * area.Height];
        for (var i = 0; i < isOpaque.Length; i++)
        {
            var alpha = pixels[FirstByte(flat, area, i) + 3];
            isOpaque[i] = alpha >= 128;
        }
        return isOpaque;
    }

    /// <summary>
    /// Returns the distance of each pixel from the nearest colour edge or the outline, at most
    /// <paramref name="reach"/>.
    /// </summary>
    private static float[] EdgeDistances(SKBitmap flat, SKRectI area, bool[] inside, float reach)
    {
        // At first, only the edges and the outside have their final value, 0. Other pixels have the reach, or less on a
        // faint edge.
        var pixels = flat.GetPixelSpan();
        var distances = new float[inside.Length];
        for (var i = 0; i < inside.Length; i++)
        {
            if (!inside[i])
                continue;

            var edge = EdgeAt(pixels, FirstByte(flat, area, i), row: flat.Width * 4);
            // 0 on a clear edge, 1 where there is none.
            var smoothness = (FullEdge - edge) / (FullEdge - FaintEdge);
            distances[i] = reach * Math.Clamp(smoothness, 0, 1);
        }

        // Lowers them to the distances.
        Field.Distances(distances, area.Width, area.Height);
        return distances;
    }

    /// <summary>
    /// Returns the height of a pillow at a distance from its edge. It rises in a quarter of an ellipse, and is level
    /// from <paramref name="reach"/> on.
    /// </summary>
    private static float Pillow(float distance, float reach, float height)
    {
        // 1 at the edge, 0 where the pillow is level.
        var nearEdge = 1 - Math.Min(distance / reach, 1);
        return height * MathF.Sqrt(1 - nearEdge * nearEdge);
    }

    /// <summary>Converts the index of a pixel in an area to the index of its first byte in the whole layer.</summary>
    private static int FirstByte(SKBitmap flat, SKRectI area, int index)
    {
        var (x, y) = area.PixelAt(index);
        return (y * flat.Width + x) * 4;
    }

    /// <summary>Returns how much the colour changes at a pixel, see <see cref="FaintEdge"/>.</summary>
    /// <param name="pixel">Index of the pixel's first byte.</param>
    /// <param name="row">Length of a row in bytes.</param>
    private static int EdgeAt(ReadOnlySpan<byte> pixels, int pixel, int row)
    {
        // Smoothed edges are two pixels wide, so this compares the pixels on both sides.
        var edge = 0;
        for (var channel = pixel; channel < pixel + 3; channel++)
        {
            edge += Math.Abs(pixels[channel + 4] - pixels[channel - 4]);
            edge += Math.Abs(pixels[channel + row] - pixels[channel - row]);
        }
        return edge;
    }

    private static Vector3 NormalAt(float[] heights, int width, int height, int x, int y)
    {
        var left = heights[y * width + Math.Max(x - 1, 0)];
        var right = heights[y * width + Math.Min(x + 1, width - 1)];
        var above = heights[Math.Max(y - 1, 0) * width + x];
        var below = heights[Math.Min(y + 1, height - 1) * width + x];

        // The normal leans towards the lower side. Its y points up, while rows are counted downwards.
        return Vector3.Normalize(new((left - right) / 2, (below - above) / 2, 1));
    }

    /// <summary>Returns the area that isn't empty, with a margin for smoothing; null if there is none.</summary>
    private static SKRectI? Bounds(SKBitmap flat)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(flat.GetPixelSpan());
        var left = flat.Width;
        var top = flat.Height;
        var right = -1;
        var bottom = -1;
        for (var y = 0; y < flat.Height; y++)
        {
            var row = pixels.Slice(y * flat.Width, flat.Width);
            var first = row.IndexOfAnyExcept(0u);
            if (first < 0)
                continue;

            left = Math.Min(left, first);
            top = Math.Min(top, y);
            right = Math.Max(right, row.LastIndexOfAnyExcept(0u));
            bottom = y;
        }
        if (right < 0)
            return null;

        // The picture's outermost pixels are left out, since EdgeAt also reads the neighbours.
        const int margin = 3;
        return new(
            Math.Max(1, left - margin),
            Math.Max(1, top - margin),
            Math.Min(flat.Width - 1, right + 1 + margin),
            Math.Min(flat.Height - 1, bottom + 1 + margin)
        );
    }
}
