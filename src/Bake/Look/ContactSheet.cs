using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>Draws pictures side by side with their names, on a background in the colours of the sea.</summary>
public static class ContactSheet
{
    private const int Width = 2400;

    /// <param name="cellWidth">Width of each picture's cell, in pixels.</param>
    public static SKBitmap Of(IReadOnlyList<(string Name, SKBitmap Picture)> pictures, SKTypeface face, int cellWidth)
    {
        var cellHeight = cellWidth * 4 / 5;
        var title = cellWidth * 0.13f;
        var room = cellWidth * 0.035f;
        var columns = Math.Min(Width / cellWidth, pictures.Count);
        var rows = (pictures.Count + columns - 1) / columns;
        var sheet = new SKBitmap(columns * cellWidth, rows * cellHeight);
        using var canvas = new SKCanvas(sheet);
        using var paint = new SKPaint { IsAntialias = true };
        using (
            paint.Shader = SKShader.CreateLinearGradient(
                new(0, 0),
                new(0, sheet.Height),
                [new(0x43, 0xc0, 0xe8), new(0x1b, 0x86, 0xc8), new(0x0c, 0x45, 0x8a)],
                SKShaderTileMode.Clamp
            )
        )
            canvas.DrawPaint(paint);

        using var font = new SKFont(face, title / 2);
        for (var i = 0; i < pictures.Count; i++)
        {
            var cell = SKRect.Create(i % columns * cellWidth, i / columns * cellHeight, cellWidth, cellHeight - title);
            using (
                paint.Shader = SKShader.CreateRadialGradient(
                    new(cell.MidX, cell.MidY),
                    cellWidth / 2f,
                    [new(255, 255, 255, 70), new(255, 255, 255, 0)],
                    SKShaderTileMode.Clamp
                )
            )
                canvas.DrawCircle(cell.MidX, cell.MidY, cellWidth / 2f, paint);
            paint.Shader = null;

            var place = SKRect.Inflate(cell, -room, -room).AspectFit(pictures[i].Picture.Info.Size);
            using (paint.ImageFilter = SKImageFilter.CreateDropShadow(5, 12, 8, 8, new(0, 24, 60, 110)))
            using (var image = SKImage.FromBitmap(pictures[i].Picture))
                canvas.DrawImage(image, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
            paint.ImageFilter = null;

            var baseline = cell.Bottom + title * 0.55f;
            paint.IsStroke = true;
            paint.StrokeWidth = title / 10;
            paint.StrokeJoin = SKStrokeJoin.Round;
            paint.Color = new(0, 40, 84, 200);
            canvas.DrawText(pictures[i].Name, cell.MidX, baseline, SKTextAlign.Center, font, paint);
            paint.IsStroke = false;
            paint.Color = SKColors.White;
            canvas.DrawText(pictures[i].Name, cell.MidX, baseline, SKTextAlign.Center, font, paint);
        }
        return sheet;
    }
}
