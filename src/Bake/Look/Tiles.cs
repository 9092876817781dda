using System.Numerics;
using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>
/// Seamless textures: light ripples on the ground, fire, ice, frost, and a grain by which pictures can dissolve.
/// </summary>
public static class Tiles
{
    private const int Size = 256;
    private const string Effects = "SceneRes/Textures/Effect/Other/";

    private static readonly CellNoise m_Coarse = new(5, seed: 3);
    private static readonly CellNoise m_Fine = new(11, seed: 8);

    private static readonly (string File, Func<Vector2, Vector4> Colour)[] m_All =
    [
        ("Look/Glow/ripples", Ripples),
        (Effects + "Fire_09_T", Fire),
        (Effects + "Other_12_T", Ice),
        (Effects + "Other_13_T", Frost),
        (Effects + "Other_19_T", Grain),
    ];

    public static IEnumerable<Job> Jobs(string assets)
    {
        foreach (var (file, colour) in m_All)
            yield return new(file, [], output => Bake(file, colour, output));
    }

    public static unsafe SKBitmap Paint(Func<Vector2, Vector4> colour)
    {
        var tile = new SKBitmap(new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Premul));
        var pixels = new Span<uint>((void*)tile.GetPixels(), Size * Size);
        for (var i = 0; i < pixels.Length; i++)
        {
            var position = new Vector2(i % Size, i / Size) / Size;
            pixels[i] = Light.Pack(colour(position));
        }
        return tile;
    }

    /// <summary>The pattern of light that waves cast on the ground.</summary>
    public static Vector4 Ripples(Vector2 position)
    {
        var bent = Bend(position, 0.045f);
        var wave = Wave(bent.X + bent.Y);
        var crossingWave = Wave(bent.X - 2 * bent.Y);
        // The lines vary across the tile, from wide and faint (0) to thin and bright (1).
        var focus = 0.5f + 0.5f * wave * crossingWave;

        // A line runs along each border between two cells. The higher the power, the thinner it is.
        var border = m_Coarse.At(bent).Border;
        var nearBorder = Math.Clamp(1 - border * 1.1f, 0, 1);
        var thinness = 3 + 4 * focus;
        var line = MathF.Pow(nearBorder, thinness);
        var brightness = 0.35f + 0.65f * focus;
        return new Vector4(line * brightness);
    }

    private static void Bake(string file, Func<Vector2, Vector4> colour, Output output)
    {
        using var picture = Paint(colour);
        output.Write(file + ".png", Pictures.Encode(picture));
    }

    private static Vector4 Fire(Vector2 position)
    {
        // The fire is hottest on the borders of the cells, where both values are 0.
        var coarse = m_Coarse.At(Bend(position, 0.05f)).Border;
        var fine = m_Fine.At(Bend(position, 0.03f)).Border;
        var heat = Math.Clamp(1.15f - coarse * 1.3f - fine * 0.3f, 0, 1);

        var ash = new Vector3(0.16f, 0.03f, 0.02f);
        var embers = new Vector3(0.75f, 0.12f, 0.03f);
        var flame = new Vector3(1, 0.5f, 0.08f);
        var glow = new Vector3(1, 0.93f, 0.55f);
        return Ramp(heat, ash, embers, flame, glow);
    }

    private static Vector4 Ice(Vector2 position)
    {
        // The cells have different shades, and the cracks between them are white.
        var (border, shade) = m_Coarse.At(Bend(position, 0.02f));
        var brightness = Math.Max(shade * 0.7f, 1 - border * 7);

        var blue = new Vector3(0.30f, 0.66f, 0.93f);
        var lightBlue = new Vector3(0.52f, 0.83f, 0.98f);
        var paleBlue = new Vector3(0.74f, 0.93f, 1);
        var white = Vector3.One;
        return Ramp(brightness, blue, lightBlue, paleBlue, white);
    }

    private static Vector4 Frost(Vector2 position)
    {
        var (border, shade) = m_Fine.At(position);
        var white = Math.Clamp(0.25f * shade + 1 - border * 4, 0, 1);
        return new(white * 0.86f, white * 0.96f, white, white);
    }

    private static Vector4 Grain(Vector2 position)
    {
        var coarse = m_Coarse.At(Bend(position, 0.06f));
        var fine = m_Fine.At(Bend(position, 0.02f));
        var grey = Math.Clamp(0.55f * coarse.Border + 0.3f * fine.Border + 0.25f * fine.Shade, 0, 1);
        return new(grey, grey, grey, 1);
    }

    /// <summary>
    /// Distorts a position, which bends the straight lines between a texture's cells. Otherwise they would look like a
    /// wire fence.
    /// </summary>
    private static Vector2 Bend(Vector2 position, float strength)
    {
        var shift = new Vector2(Wave(2 * position.Y + position.X), Wave(3 * position.X - position.Y));
        return position + strength * shift;
    }

    private static float Wave(float turns) => MathF.Sin(MathF.Tau * turns);

    /// <summary>Returns the colour at a position (0 to 1) in a row of colours that blend into each other.</summary>
    private static Vector4 Ramp(float position, params ReadOnlySpan<Vector3> colours)
    {
        var scaled = Math.Clamp(position, 0, 0.999f) * (colours.Length - 1);
        var step = (int)scaled;
        var colour = Vector3.Lerp(colours[step], colours[step + 1], scaled - step);
        return new(colour, 1);
    }
}
