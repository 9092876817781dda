using Dorvane.Engine.Drawing;
using SkiaSharp;

namespace Dorvane.Desktop.Drawing;

/// <summary>
/// Colours that are applied to a picture once, before it is uploaded to the graphics card. Applied at each pixel of
/// each frame, they would cost more than everything else together. A letter gets a vertical gradient from Top to
/// Bottom.
/// </summary>
internal readonly record struct Dye(Ink Way, Colour Top, Colour Bottom, Colour Outline)
{
    private const int Pixel = 4;

    public static Dye Of(Ink ink, Colour top, Colour bottom, Colour outline)
    {
        var way = ink & (Ink.Letter | Ink.Grey);
        return (way & Ink.Letter) != 0
            ? new(way, top.WithAlpha(1), bottom.WithAlpha(1), outline)
            : new(way, default, default, default);
    }

    /// <summary>Returns the grey that is as bright as a colour.</summary>
    public static Colour Grey(Colour colour)
    {
        var grey = Grey(colour.Red, colour.Green, colour.Blue);
        return new(grey, grey, grey, colour.Alpha);
    }

    public void Apply(SKBitmap painted)
    {
        for (var row = 0; row < painted.Height; row++)
        {
            var pixels = painted.GetPixelSpan().Slice(row * painted.RowBytes, painted.Width * Pixel);
            if ((Way & Ink.Letter) != 0)
            {
                var fractionFromTop = (row + 0.5f) / painted.Height;
                var inside = Colour.Mix(Top, Bottom, fractionFromTop);
                ColourLetter(pixels, inside);
            }
            if ((Way & Ink.Grey) != 0)
                MakeGrey(pixels);
        }
    }

    private static void MakeGrey(Span<byte> pixels)
    {
        for (var i = 0; i < pixels.Length; i += Pixel)
        {
            var grey = Grey(pixels[i], pixels[i + 1], pixels[i + 2]);
            pixels.Slice(i, 3).Fill(grey);
        }
    }

    /// <summary>
    /// Colours a letter's mask, in which red is the coverage of the letter's inside, and green that of inside and
    /// outline together.
    /// </summary>
    private void ColourLetter(Span<byte> pixels, Colour inside)
    {
        for (var i = 0; i < pixels.Length; i += Pixel)
        {
            // The fractions of the pixel, 0 to 1, that show the letter's inside and its outline. The outline's shape
            // continues below the inside, and only shows where the inside leaves it free.
            var fill = pixels[i] / 255f;
            var outlineCoverage = pixels[i + 1] * (1 - fill);
            // Both factors are 0 to 255.
            var rim = outlineCoverage * Outline.Alpha / (255f * 255);
            pixels[i] = (byte)(inside.Red * fill + Outline.Red * rim + 0.5f);
            pixels[i + 1] = (byte)(inside.Green * fill + Outline.Green * rim + 0.5f);
            pixels[i + 2] = (byte)(inside.Blue * fill + Outline.Blue * rim + 0.5f);
            pixels[i + 3] = (byte)(255 * (fill + rim) + 0.5f);
        }
    }

    private static byte Grey(byte red, byte green, byte blue) =>
        (byte)(0.3f * red + 0.59f * green + 0.11f * blue + 0.5f);
}
