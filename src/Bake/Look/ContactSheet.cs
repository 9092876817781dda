/*
 * Lays out pictures in a grid, from left to right and top to bottom, and returns it as a new
 * bitmap that the caller owns. The background goes first, across all cells, because everything
 * after it is blended on top. Each cell then gets its light, shadow and picture, and last its
 * title in the strip below. All sizes except the shadow's follow from the cell width.
 */
using SkiaSharp;

namespace Dorvane.Bake.Look;

/// <summary>Draws pictures side by side with their names, on a background in the colours of the sea.</summary>
public static class ContactSheet
{
    /// <summary>
    /// Upper limit in pixels; the sheet is narrower if fewer pictures or whole cells fit.
    /// </summary>
    private const int Width = 2400;

    /// <param name="cellWidth">Width of each picture's cell, in pixels.</param>
    public static SKBitmap Of(IReadOnlyList<(string Name, SKBitmap Picture)> pictures, SKTypeface face, int cellWidth)
    {
        var cellHeight = cellWidth * 4 / 5;
        var titleHeight = cellWidth * 0.13f;
        // Must come to at least 1, as it is a divisor below: this needs a picture and a cell no
        // wider than the limit. Seven pictures at 400 pixels give 6 columns and, rounded up, 2
        // rows.
        var columns = Math.Min(Width / cellWidth, pictures.Count);
        var rows = (pictures.Count + columns - 1) / columns;
        var sheet = new SKBitmap(columns * cellWidth, rows * cellHeight);
        using var canvas = new SKCanvas(sheet);
        DrawSea(canvas, sheet.Height);

        using var font = new SKFont(face, titleHeight / 2);
        for (var i = 0; i < pictures.Count; i++)
        {
            var column = i % columns;
            var row = i / columns;
            // Leaves out the title's strip: at a width of 400, the cell is 320 high, 268 for the
            // picture and 52 for the title.
            var cell = SKRect.Create(column * cellWidth, row * cellHeight, cellWidth, cellHeight - titleHeight);
            DrawPicture(canvas, cell, pictures[i].Picture);
            DrawTitle(canvas, cell, pictures[i].Name, font, titleHeight);
        }
        return sheet;
    }

    private static void DrawSea(SKCanvas canvas, int height)
    {
        using var sea = SKShader.CreateLinearGradient(
            new(0, 0),
            new(0, height),
            [new(0x43, 0xc0, 0xe8), new(0x1b, 0x86, 0xc8), new(0x0c, 0x45, 0x8a)],
            SKShaderTileMode.Clamp
        );
        using var paint = new SKPaint { IsAntialias = true, Shader = sea };
        canvas.DrawPaint(paint);
    }

    /// <summary>Draws a picture with its shadow, in front of a soft light.</summary>
    private static void DrawPicture(SKCanvas canvas, SKRect cell, SKBitmap picture)
    {
        using var light = SKShader.CreateRadialGradient(
            new(cell.MidX, cell.MidY),
            cell.Width / 2,
            [new(255, 255, 255, 70), new(255, 255, 255, 0)],
            SKShaderTileMode.Clamp
        );
        using var behind = new SKPaint { IsAntialias = true, Shader = light };
        // The radius is half the width, so the light reaches beyond the cell's top and bottom.
        canvas.DrawCircle(cell.MidX, cell.MidY, cell.Width / 2, behind);

        var margin = cell.Width * 0.035f;
        // Keeps the picture's proportions and centres it, enlarging small ones too.
        var area = SKRect.Inflate(cell, -margin, -margin).AspectFit(picture.Info.Size);
        using var shadow = SKImageFilter.CreateDropShadow(5, 12, 8, 8, new(0, 24, 60, 110));
        using var paint = new SKPaint { IsAntialias = true, ImageFilter = shadow };
        using var image = SKImage.FromBitmap(picture);
        canvas.DrawImage(image, area, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), paint);
    }

    /// <summary>Draws a white text with a dark outline below a cell.</summary>
    private static void DrawTitle(SKCanvas canvas, SKRect cell, string title, SKFont font, float height)
    {
        var baseline = cell.Bottom + height * 0.55f;
        using var paint = new SKPaint { IsAntialias = true };
        // The outline comes first, so that the white letters cover its inner half and stay crisp.
        paint.IsStroke = true;
        paint.StrokeWidth = height / 10;
        paint.StrokeJoin = SKStrokeJoin.Round;
        paint.Color = new(0, 40, 84, 200);
        canvas.DrawText(title, cell.MidX, baseline, SKTextAlign.Center, font, paint);
        paint.IsStroke = false;
        paint.Color = SKColors.White;
        canvas.DrawText(title, cell.MidX, baseline, SKTextAlign.Center, font, paint);
    }
}
