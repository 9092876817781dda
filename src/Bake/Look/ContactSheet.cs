using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>Pictures side by side with their names, on the colours of the sea.</summary>
public static class ContactSheet
{
    private const int Columns = 6;
    private const int CellWidth = 400;
    private const int CellHeight = 320;
    private const int Title = 52;
    private const int Room = 14;

    public static SKBitmap Of(IReadOnlyList<(string Name, SKBitmap Picture)> pictures, SKTypeface face)
    {
        var columns = Math.Min(Columns, pictures.Count);
        var rows = (pictures.Count + columns - 1) / columns;
        var sheet = new SKBitmap(columns * CellWidth, rows * CellHeight);
        using var canvas = new SKCanvas(sheet);
        using var paint = new SKPaint { IsAntialias = true };
        using (paint.Shader = SKShader.CreateLinearGradient(new(0, 0), new(0, sheet.Height),
            [new(0x43, 0xc0, 0xe8), new(0x1b, 0x86, 0xc8), new(0x0c, 0x45, 0x8a)], SKShaderTileMode.Clamp))
            canvas.DrawPaint(paint);

        using var font = new SKFont(face, 26);
        for (var i = 0; i < pictures.Count; i++)
        {
            var cell = SKRect.Create(i % columns * CellWidth, i / columns * CellHeight, CellWidth, CellHeight - Title);
            using (paint.Shader = SKShader.CreateRadialGradient(new(cell.MidX, cell.MidY), CellWidth / 2f,
                [new(255, 255, 255, 70), new(255, 255, 255, 0)], SKShaderTileMode.Clamp))
                canvas.DrawCircle(cell.MidX, cell.MidY, CellWidth / 2f, paint);
            paint.Shader = null;

            var place = SKRect.Inflate(cell, -Room, -Room).AspectFit(pictures[i].Picture.Info.Size);
            using (paint.ImageFilter = SKImageFilter.CreateDropShadow(5, 12, 8, 8, new(0, 24, 60, 110)))
            using (var image = SKImage.FromBitmap(pictures[i].Picture))
                canvas.DrawImage(image, place, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
            paint.ImageFilter = null;

            var baseline = cell.Bottom + Title * 0.55f;
            (paint.IsStroke, paint.StrokeWidth, paint.StrokeJoin, paint.Color) = (true, 5, SKStrokeJoin.Round, new(0, 40, 84, 200));
            canvas.DrawText(pictures[i].Name, cell.MidX, baseline, SKTextAlign.Center, font, paint);
            (paint.IsStroke, paint.Color) = (false, SKColors.White);
            canvas.DrawText(pictures[i].Name, cell.MidX, baseline, SKTextAlign.Center, font, paint);
        }
        return sheet;
    }
}
