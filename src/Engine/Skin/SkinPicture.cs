using System.Numerics;
using Dorvane.Engine.Drawing;
using SkiaSharp;

namespace Dorvane.Engine.Skin;

/// <summary>Makes pictures whose edges fall on whole pixels, whatever the scale.</summary>
internal static class SkinPicture
{
    public const float ShadowReach = 10;

    /// <summary>Paints in units, from the upper left corner of the size; the bleed lies around it. Border is what keeps its width on the left and right.</summary>
    public static Picture Make(string name, Vector2 size, float bleed, float border, Action<SKCanvas, Vector2> paint) =>
        new(name, size, scale =>
        {
            int around = bleed > 0 ? Pixels.Of(bleed, scale) : 0, width = Pixels.Of(size.X, scale), height = Pixels.Of(size.Y, scale);
            var bitmap = new SKBitmap(new SKImageInfo(width + 2 * around, height + 2 * around, SKColorType.Rgba8888, SKAlphaType.Premul));
            using var canvas = new SKCanvas(bitmap);
            canvas.Clear();
            canvas.Translate(around, around);
            canvas.Scale(scale);
            paint(canvas, new Vector2(width, height) / scale);
            return bitmap;
        })
        {
            Bleed = bleed,
            Border = new(border, 0, border, 0),
        };
}
