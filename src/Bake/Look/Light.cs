using System.Numerics;
using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>
/// Lights pictures from above left, with a small highlight, and with bluish light from below. The shader for creatures
/// uses nearly the same formula.
/// </summary>
public static class Light
{
    private static readonly Vector3 m_Sun = new(-0.30f, 0.72f, 0.62f);
    private static readonly Vector3 m_Shine = Vector3.Normalize(Vector3.Normalize(m_Sun) + Vector3.UnitZ);
    private static readonly Vector3 m_ColourFromBelow = new(0.32f, 0.52f, 1);
    private static readonly Vector3 m_ColourOfRim = new(0.35f, 0.75f, 1);

    /// <summary>Returns a colour as it looks on a lit surface.</summary>
    public static Vector3 Apply(Vector3 colour, Vector3 normal)
    {
        var light = Math.Max(0, Vector3.Dot(normal, m_Sun));
        var reflection = Math.Max(0, Vector3.Dot(normal, m_Shine));

        // The high power makes the highlight small.
        var shine = MathF.Pow(reflection, 42);

        // How far the surface faces down, and how far it turns away from the viewer.
        var facingDown = normal.Y < 0 ? normal.Y * normal.Y : 0;
        var turnedAway = (1 - normal.Z) * (1 - normal.Z) * (1 - normal.Z);

        // Shadows make a colour more saturated instead of greyer: of red, green and blue, they darken most what is
        // already dark.
        var shadow = Math.Max(0, 1 - light);
        var darkness = Vector3.One - colour;
        var shadowColour = Vector3.One - 0.45f * shadow * darkness;
        var brightness = 0.54f + 0.78f * light;
        var body = colour * brightness * shadowColour;
        var highlight = new Vector3(0.40f * shine);

        // Even a black surface reflects some of the light from below.
        var reflected = new Vector3(0.12f) + colour;
        var lightFromBelow = 0.34f * facingDown * m_ColourFromBelow * reflected;
        var rimLight = 0.22f * turnedAway * m_ColourOfRim;
        var lit = body + highlight + lightFromBelow + rimLight;

        // Colours that are too bright for the screen become paler, so that gold keeps its hue and doesn't turn lemon
        // yellow. With the white, the brightest channel exceeds 1 again; Pack cuts that off.
        var brightest = Math.Max(1, Math.Max(lit.X, Math.Max(lit.Y, lit.Z)));
        var white = 0.6f * (1 - 1 / brightest);
        return lit / brightest + new Vector3(white);
    }

    /// <summary>Draws a lit body on an empty bitmap of this size.</summary>
    public static unsafe SKBitmap Apply(Body body, SKSizeI frame)
    {
        var lit = new SKBitmap(new SKImageInfo(frame.Width, frame.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        lit.Erase(SKColors.Transparent);
        var pixels = new Span<uint>((void*)lit.GetPixels(), frame.Width * frame.Height);
        for (var i = 0; i < body.Colours.Length; i++)
        {
            var alpha = body.Colours[i].W;
            if (alpha == 0)
                continue;

            // The body's colours and normals are multiplied by the alpha, which is undone here.
            var colour = body.Colours[i].AsVector3() / alpha;
            var normal = Vector3.Normalize(body.Normals[i]);
            var shown = Apply(colour, normal);
            var (x, y) = body.Area.PixelAt(i);
            pixels[y * frame.Width + x] = Pack(new(shown * alpha, alpha));
        }
        return lit;
    }

    /// <summary>Packs a colour into four bytes, with red in the lowest one, which comes first in memory.</summary>
    public static uint Pack(Vector4 colour)
    {
        var bytes = Vector4.Clamp(colour * 255 + new Vector4(0.5f), Vector4.Zero, new(255));
        return (uint)bytes.X | ((uint)bytes.Y << 8) | ((uint)bytes.Z << 16) | ((uint)bytes.W << 24);
    }
}
