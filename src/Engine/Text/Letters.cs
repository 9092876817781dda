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

    public Letter Get(in Glyph glyph, Rune rune, TextStyle style, float size, float scale, int shift)
    {
        if (m_Scale != scale)
        {
            m_Known.Clear();
            m_Scale = scale;
        }
        static int Quarters(float pixels) => (int)MathF.Round(pixels * 4);
        var key = new Key(
            glyph.Font,
            glyph.Number,
            Quarters(size * scale),
            Quarters(style.OutlineWidth * scale),
            Quarters(style.Depth * scale),
            shift
        );
        if (!m_Known.TryGetValue(key, out var letter))
            m_Known[key] = letter = Make(key, glyph.Extra, rune, scale);
        return letter;
    }

    private static Letter Make(Key key, float extra, Rune rune, float scale)
    {
        var path = Shape(key);
        if (path is null)
            return default;

        var size = key.Size / 4f;
        var outline = key.Outline / 4f;
        var depth = key.Depth / 4f;
        var around = outline + extra * size;
        var bounds = path.Bounds;
        int left = (int)MathF.Floor(bounds.Left - around) - 1,
            top = (int)MathF.Floor(bounds.Top - around) - 1;
        int width = (int)MathF.Ceiling(bounds.Right + around) + 1 - left,
            height = (int)MathF.Ceiling(bounds.Bottom + around + depth) + 1 - top;

        // The picture gets the shape from the font again when it is painted: keeping thousands of shapes would cost
        // more.
        path.Dispose();
        var picture = new Picture(rune.ToString(), new Vector2(width, height) / scale, _ =>
        {
            using var shape = Shape(key)!;
            return Paint(shape, new(-left, -top), width, height, outline, depth, extra * size);
        });
        return new(picture, left, top, width, height);
    }

    private static SKPath? Shape(Key key)
    {
        using var font = new SKFont(key.Font, key.Size / 4f) { Hinting = SKFontHinting.None, Subpixel = true };
        var path = font.GetGlyphPath(key.Number);
        if (path is null || path.IsEmpty)
        {
            path?.Dispose();
            return null;
        }
        path.Transform(SKMatrix.CreateTranslation(key.Shift / 4f, 0));
        return path;
    }

    private static SKBitmap Paint(
        SKPath shape,
        Vector2 at,
        int width,
        int height,
        float outline,
        float depth,
        float extra
    )
    {
        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Black);
        canvas.Translate(at.X, at.Y);
        using var paint = new SKPaint
        {
            IsAntialias = true,
            BlendMode = SKBlendMode.Lighten,
            StrokeJoin = SKStrokeJoin.Round,
            Style = SKPaintStyle.StrokeAndFill,
        };

        paint.Color = new(0, 255, 0);
        paint.StrokeWidth = (outline + extra) * 2;
        for (var down = depth; down > 0; down--)
        {
            canvas.Translate(0, down);
            canvas.DrawPath(shape, paint);
            canvas.Translate(0, -down);
        }
        canvas.DrawPath(shape, paint);

        paint.Color = new(255, 0, 0);
        paint.StrokeWidth = extra * 2;
        paint.Style = extra > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        canvas.DrawPath(shape, paint);
        return bitmap;
    }
}
