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
    private const float PillowReach = 0.35f;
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
        if (Bounds(flat) is not { } area)
            return null;

        var width = area.Width;
        var height = area.Height;
        var size = Math.Max(flat.Width, flat.Height);
        var reach = PillowReach * finish.Round * size;
        var pixels = flat.GetPixelSpan();
        var inside = new bool[width * height];
        var far = new float[width * height];
        for (var i = 0; i < inside.Length; i++)
        {
            var at = ((area.Top + i / width) * flat.Width + area.Left + i % width) * 4;
            inside[i] = pixels[at + 3] >= 128;
            // Smoothed edges are two pixels wide, so this compares the pixels on both sides.
            var step = 0;
            for (var c = at; c < at + 3; c++)
                step +=
                    Math.Abs(pixels[c + 4] - pixels[c - 4])
                    + Math.Abs(pixels[c + flat.Width * 4] - pixels[c - flat.Width * 4]);
            far[i] = inside[i] ? reach * Math.Clamp((FullEdge - step) / (FullEdge - FaintEdge), 0, 1) : 0;
        }
        Field.Distances(far, width, height);

        var heights = Balloon.Blow(inside, width, height);
        for (var i = 0; i < heights.Length; i++)
        {
            var slope = 1 - Math.Min(far[i] / reach, 1);
            heights[i] = BodyHeight * finish.Round * heights[i] + finish.Inner * reach * MathF.Sqrt(1 - slope * slope);
        }
        Field.Blur(heights, width, height, Math.Max(1, size / 170));

        var body = new Body(area);
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
            {
                var at = ((area.Top + y) * flat.Width + area.Left + x) * 4;
                if (pixels[at + 3] == 0)
                    continue;

                var alpha = pixels[at + 3] / 255f;
                var colour = finish.Dye(new Vector3(pixels[at], pixels[at + 1], pixels[at + 2]) / (255 * alpha));
                body.Colours[y * width + x] = new(colour * alpha, alpha);
                body.Normals[y * width + x] = alpha * Normal(heights, width, height, x, y);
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
                var at =
                    (body.Area.Top - area.Top + i / body.Area.Width) * area.Width
                    + body.Area.Left
                    - area.Left
                    + i % body.Area.Width;
                var free = 1 - body.Colours[i].W;
                whole.Colours[at] = body.Colours[i] + free * whole.Colours[at];
                whole.Normals[at] = body.Normals[i] + free * whole.Normals[at];
            }
        return whole;
    }

    public bool Touches(Body other)
    {
        var shared = SKRectI.Intersect(Area, other.Area);
        for (var y = shared.Top; y < shared.Bottom; y++)
            for (var x = shared.Left; x < shared.Right; x++)
                if (
                    Colours[(y - Area.Top) * Area.Width + x - Area.Left].W > 0
                    && other.Colours[(y - other.Area.Top) * other.Area.Width + x - other.Area.Left].W > 0
                )
                    return true;
        return false;
    }

    private static Vector3 Normal(float[] heights, int width, int height, int x, int y)
    {
        var across = heights[y * width + Math.Max(x - 1, 0)] - heights[y * width + Math.Min(x + 1, width - 1)];
        var up = heights[Math.Min(y + 1, height - 1) * width + x] - heights[Math.Max(y - 1, 0) * width + x];
        return Vector3.Normalize(new(across / 2, up / 2, 1));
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
            if (first >= 0)
                (left, top, right, bottom) = (
                    Math.Min(left, first),
                    Math.Min(top, y),
                    Math.Max(right, row.LastIndexOfAnyExcept(0u)),
                    y
                );
        }

        const int room = 3;
        return right < 0
            ? null
            : new(
                Math.Max(1, left - room),
                Math.Max(1, top - room),
                Math.Min(flat.Width - 1, right + 1 + room),
                Math.Min(flat.Height - 1, bottom + 1 + room)
            );
    }
}
