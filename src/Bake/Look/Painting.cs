using System.Numerics;
using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>
/// A painted drawing. Each part is a layer with its colours and the shape of its surface; the lowest layer comes first.
/// </summary>
public sealed record Painting(SKRect Box, SKSizeI Size, IReadOnlyList<Painting.Part> Parts)
{
    // As a fraction of the picture's longer side.
    private const float ShadowWidth = 0.016f;

    // How much of red, green and blue the shadow takes away. The alpha stays.
    private static readonly Vector4 m_ShadowDepth = new(0.62f, 0.54f, 0.40f, 0);

    /// <summary>Size of a pixel, as a fraction of the longer side.</summary>
    public float Unit => 1f / Math.Max(Size.Width, Size.Height);

    public sealed record Part(string Name, Body Body);

    /// <summary>Estimates how much memory it takes at most to paint a drawing at this size.</summary>
    public static int Megabytes(int size) => size * size / 10_000;

    /// <summary>Paints a drawing, with <paramref name="size"/> pixels along its longer side.</summary>
    public static Painting Of(Drawing drawing, Finish finish, int size)
    {
        var parts = new List<Part>();
        using var flat = drawing.Sheet(size);
        foreach (var layer in drawing.Layers)
        {
            flat.Erase(SKColors.Transparent);
            drawing.Paint(flat, layer);
            var round = layer.Round ?? finish.Round;
            var inner = layer.Inner ?? finish.Inner;
            var body = Body.Of(flat, finish with { Round = round, Inner = inner });
            if (body is not null)
                parts.Add(new(layer.Name, body));
        }
        if (parts.Count == 0)
            throw new InvalidDataException("nothing is drawn");

        for (var upper = 1; upper < parts.Count; upper++)
        {
            var lowers = parts.Take(upper).Select(part => part.Body);
            DropShadow(parts[upper].Body, lowers, size);
        }
        var paintedSize = new SKSizeI(flat.Width, flat.Height);
        return new Painting(drawing.Box, paintedSize, parts);
    }

    /// <summary>Converts a position in the drawing to a pixel of the painting.</summary>
    public Vector2 ToPixel(Vector2 ofDrawing) =>
        (ofDrawing - new Vector2(Box.Left, Box.Top)) * (Size.Width / Box.Width);

    /// <summary>
    /// Converts a pixel to the coordinates of the creature's model: head towards +x, y up, longer side 1, origin in the
    /// centre.
    /// </summary>
    public Vector2 ToModel(Vector2 pixel) => (new Vector2(Size.Width, Size.Height) / 2 - pixel) * Unit;

    /// <summary>
    /// Returns the lit picture, with <paramref name="size"/> pixels along its longer side. The edges are smooth if the
    /// painting is larger than that.
    /// </summary>
    public SKBitmap Show(int size)
    {
        var whole = Body.Join([.. Parts.Select(part => part.Body)]);
        using var lit = Light.Apply(whole, Size);
        var scale = (float)size / Math.Max(Size.Width, Size.Height);
        var width = (int)MathF.Round(Size.Width * scale);
        var height = (int)MathF.Round(Size.Height * scale);
        return lit.Resize(
            new SKSizeI(width, height),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
        );
    }

    /// <summary>
    /// Draws the soft shadow of a body on those below it, so that arms, fins and coils stand out from each other.
    /// </summary>
    private static void DropShadow(Body upper, IEnumerable<Body> lowers, int size)
    {
        // The blur averages twice, so it spreads the shadow by twice its reach.
        var reach = Math.Max(2, (int)(ShadowWidth * size));
        var margin = reach * 2;
        var area = upper.Area;
        area.Inflate(margin, margin);

        // The shadow has the shape of the body, with soft edges.
        var shadow = new float[area.Width * area.Height];
        for (var i = 0; i < upper.Colours.Length; i++)
        {
            var (x, y) = upper.Area.PixelAt(i);
            shadow[area.IndexOf(x, y)] = upper.Colours[i].W;
        }
        Field.Blur(shadow, area.Width, area.Height, reach);

        // Light comes from above left, so the shadow moves down and to the right.
        area.Offset(reach / 3, reach / 2);
        foreach (var lower in lowers)
            Darken(lower, shadow, area);
    }

    /// <param name="shadow">How dark each pixel of the area is, 0 to 1.</param>
    /// <param name="area">Where the shadow lies in the painting.</param>
    private static void Darken(Body body, float[] shadow, SKRectI area)
    {
        var shared = SKRectI.Intersect(area, body.Area);
        for (var y = shared.Top; y < shared.Bottom; y++)
            for (var x = shared.Left; x < shared.Right; x++)
            {
                var darkness = shadow[area.IndexOf(x, y)];
                var pixel = body.Area.IndexOf(x, y);
                body.Colours[pixel] *= Vector4.One - m_ShadowDepth * darkness;
            }
    }
}
