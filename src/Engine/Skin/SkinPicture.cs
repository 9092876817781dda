using System.Numerics;
using Dorvane.Engine.Drawing;
using SkiaSharp;

namespace Dorvane.Engine.Skin;

/// <summary>Creates painted pictures whose edges fall on whole pixels at any scale.</summary>
internal static class SkinPicture
{
    public const float ShadowReach = 10;

    /// <summary>Creates a picture of a size in window units.</summary>
    /// <param name="bleed">Extra space on every side, in units, for shadows and glows.</param>
    /// <param name="border">Width in units, at the left and at the right, that isn't stretched with the rest.</param>
    /// <param name="paint">Paints the picture, in units from its upper left corner. It gets the size, rounded to whole
    /// pixels.</param>
    public static Picture Make(string name, Vector2 size, float bleed, float border, Action<SKCanvas, Vector2> paint)
    {
        return new(name, size, Paint) { Bleed = bleed, Border = new(border, 0, border, 0) };

        SKBitmap Paint(float scale)
        {
            var margin = bleed > 0 ? Pixels.Of(bleed, scale) : 0;
            var width = Pixels.Of(size.X, scale);
            var height = Pixels.Of(size.Y, scale);
            var bitmap = new SKBitmap(
                width + 2 * margin, height + 2 * margin, SKColorType.Rgba8888, SKAlphaType.Premul
            );
            using var canvas = new SKCanvas(bitmap);
            canvas.Clear();
            canvas.Translate(margin, margin);
            canvas.Scale(scale);
            paint(canvas, new Vector2(width, height) / scale);
            return bitmap;
        }
    }
}
