using System.Numerics;
using System.Text;
using Dorvane.Engine.Drawing;
using SkiaSharp;

namespace Dorvane.Engine.Text;

/// <summary>
/// Caches the pictures of letters for the current scale, in pixels per unit. They have no colour, so that one picture
/// serves every colour: the red channel is the inside of the letter, the green one the inside and the outline.
/// </summary>
internal sealed class Letters
{
    private readonly Dictionary<Key, Letter> m_Known = [];
    private float m_Scale;

    /// <summary>
    /// A letter's picture, and its rectangle relative to the letter's start on the base line, in whole pixels with y
    /// down. Picture is null for spaces.
    /// </summary>
    internal readonly record struct Letter(Picture? Picture, int Left, int Top, int Width, int Height);

    /// <summary>
    /// Identifies a letter's picture. All lengths are in quarters of a pixel. Shift moves the letter to the right by
    /// less than a pixel, which keeps the gaps in Latin text even.
    /// </summary>
    private readonly record struct Key(SKTypeface Font, ushort Number, int Size, int Outline, int Depth, int Shift);

    /// <param name="shift">See <see cref="Key"/>.</param>
    public Letter Get(in Glyph glyph, Rune rune, TextStyle style, float size, float scale, int shift)
    {
        if (m_Scale != scale)
        {
            m_Known.Clear();
            m_Scale = scale;
        }
        var key = new Key(
            glyph.Font,
            glyph.Number,
            Quarters(size * scale),
            Quarters(style.OutlineWidth * scale),
            Quarters(style.Depth * scale),
            shift
        );
        if (!m_Known.TryGetValue(key, out var letter))
        {
            letter = Make(key, glyph.Extra, rune, scale);
            m_Known[key] = letter;
        }
        return letter;

        static int Quarters(float pixels) => (int)MathF.Round(pixels * 4);
    }

    private static Letter Make(Key key, float extra, Rune rune, float scale)
    {
        var path = ShapeOf(key);
        if (path is null)
            return default;

        // The key's lengths are in quarters of a pixel.
        var size = key.Size / 4f;
        var outline = key.Outline / 4f;
        var depth = key.Depth / 4f;
        var thickening = extra * size;
        var margin = outline + thickening;

        // The edges of the picture, in pixels from the letter's start on the base line, with y down.
        var bounds = path.Bounds;
        var left = (int)MathF.Floor(bounds.Left - margin) - 1;
        var top = (int)MathF.Floor(bounds.Top - margin) - 1;
        var right = (int)MathF.Ceiling(bounds.Right + margin) + 1;
        var bottom = (int)MathF.Ceiling(bounds.Bottom + margin + depth) + 1;
        var width = right - left;
        var height = bottom - top;

        // The picture gets the shape from the font again when it is painted: keeping thousands of shapes would cost
        // more.
        path.Dispose();
        var picture = new Picture(rune.ToString(), new Vector2(width, height) / scale, _ =>
        {
            using var shape = ShapeOf(key)!;
            return Paint(shape, new(-left, -top), width, height, outline, depth, thickening);
        });
        return new(picture, left, top, width, height);
    }

    /// <summary>Returns a letter's outline, in pixels; null for spaces.</summary>
    private static SKPath? ShapeOf(Key key)
    {
        // The key's lengths are in quarters of a pixel.
        var size = key.Size / 4f;
        var shift = key.Shift / 4f;
        using var font = new SKFont(key.Font, size) { Hinting = SKFontHinting.None, Subpixel = true };
        var path = font.GetGlyphPath(key.Number);
        if (path is null || path.IsEmpty)
        {
            path?.Dispose();
            return null;
        }
        path.Transform(SKMatrix.CreateTranslation(shift, 0));
        return path;
    }

    /// <param name="start">Where the letter starts on the base line, in pixels from the upper left corner.</param>
    /// <param name="outline">Width of the outline, in pixels, like the other lengths.</param>
    /// <param name="depth">How far the outline extends below the letter.</param>
    /// <param name="thickening">How much to thicken the shape on each side.</param>
    private static SKBitmap Paint(
        SKPath shape,
        Vector2 start,
        int width,
        int height,
        float outline,
        float depth,
        float thickening
    )
    {
        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Black);
        canvas.Translate(start.X, start.Y);
        using var paint = new SKPaint
        {
            IsAntialias = true,
            BlendMode = SKBlendMode.Lighten,
            StrokeJoin = SKStrokeJoin.Round,
            Style = SKPaintStyle.StrokeAndFill,
        };

        // The outline is green, and the inside becomes yellow by adding red.
        paint.Color = new(0, 255, 0);
        paint.StrokeWidth = (outline + thickening) * 2;
        // Repeats the outline further down, pixel by pixel, which makes the letter look thick.
        for (var down = depth; down > 0; down--)
        {
            canvas.Translate(0, down);
            canvas.DrawPath(shape, paint);
            canvas.Translate(0, -down);
        }
        canvas.DrawPath(shape, paint);

        paint.Color = new(255, 0, 0);
        paint.StrokeWidth = thickening * 2;
        paint.Style = thickening > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        canvas.DrawPath(shape, paint);
        return bitmap;
    }
}
