using System.Xml.Linq;
using Dorvane.Client.Config;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Hosting;
using Dorvane.Engine.Text;
using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>
/// Paints texts and empty progress bars into a scene, in the same style as the client's windows.
/// name: text, letters (their size), at (its middle), style; bar: at (its middle), size, colours (rim, top, bottom).
/// </summary>
internal sealed class SceneSigns(SKCanvas canvas, string assets)
{
    // As fractions of the letter size: how far the baseline is below the middle of the text, and where the colour
    // gradient begins and ends, relative to the baseline.
    private const float BaseLine = 0.37f;
    private const float Top = -0.85f;
    private const float Bottom = 0.12f;

    /// <summary>The font files that titles are painted with.</summary>
    public static IEnumerable<string> FontFiles(string assets) =>
        Directory.EnumerateFiles(Path.Combine(assets, "Look/Fonts"), "*.ttf").Order(StringComparer.Ordinal);

    public static TextStyle StyleOf(XElement name)
    {
        var style = name.Attribute("style")?.Value ?? "win";
        return TextStyles.Find(style)!;
    }

    public void PaintName(XElement part)
    {
        var letterSize = part.F32("letters", 0);
        var middle = part.Point("at");
        var baseLine = middle.Y + BaseLine * letterSize;
        var style = StyleOf(part);
        using var name = OutlineOf(part.Text("text"), style, letterSize, middle.X, baseLine);

        using var outline = new SKPaint
        {
            IsAntialias = true,
            Color = Convert(style.Outline),
            Style = SKPaintStyle.StrokeAndFill,
            StrokeWidth = 2 * style.OutlineWidth,
            StrokeJoin = SKStrokeJoin.Round,
        };

        // Repeats the outline below the letters, which makes them look thick.
        for (var down = style.Depth; down >= 0; down--)
        {
            canvas.Save();
            canvas.Translate(0, down);
            canvas.DrawPath(name, outline);
            canvas.Restore();
        }

        using var colours = SKShader.CreateLinearGradient(
            new(0, baseLine + Top * letterSize),
            new(0, baseLine + Bottom * letterSize),
            [Convert(style.Top), Convert(style.Bottom)],
            SKShaderTileMode.Clamp
        );
        using var inside = new SKPaint { IsAntialias = true, Shader = colours };
        canvas.DrawPath(name, inside);
    }

    /// <summary>Returns the outlines of a text's letters.</summary>
    private SKPath OutlineOf(string text, TextStyle style, float letterSize, float middle, float baseLine)
    {
        var fonts = new Fonts(new FolderAssets(assets));
        var face = fonts[style.Face];
        var width = face.Measure(text) * letterSize;
        var x = middle - width / 2;
        using var shapes = new SKPathBuilder();
        foreach (var rune in text.EnumerateRunes())
        {
            var glyph = face.Find(rune.Value);
            using var font = new SKFont(glyph.Font, letterSize);
            using var shape = font.GetGlyphPath(glyph.Number);
            shapes.AddPath(shape, x, baseLine);
            x += glyph.Advance * letterSize;
        }
        return shapes.Detach();
    }

    public void PaintBar(XElement part)
    {
        var middle = part.Point("at");
        var size = part.Point("size");
        var colours = part.Colours("colours");
        var box = SKRect.Create(middle.X - size.X / 2, middle.Y - size.Y / 2, size.X, size.Y);
        using var rim = new SKPaint { IsAntialias = true, Color = colours[0] };
        canvas.DrawRoundRect(box, size.Y / 2, size.Y / 2, rim);

        box.Inflate(-2, -2);
        using var insideColours = SKShader.CreateLinearGradient(
            new(0, box.Top),
            new(0, box.Bottom),
            colours[1..],
            SKShaderTileMode.Clamp
        );
        using var inside = new SKPaint { IsAntialias = true, Shader = insideColours };
        canvas.DrawRoundRect(box, box.Height / 2, box.Height / 2, inside);
    }

    private static SKColor Convert(Colour colour) => new(colour.Red, colour.Green, colour.Blue, colour.Alpha);
}
