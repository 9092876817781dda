/*
 * Draws button icons from a fixed table of SVG paths. Find looks up the name, picks a square that
 * fits the wanted size and gives SkinPicture.Make a callback, which scales the canvas and calls
 * Paint. Paint works in the table's 24 units, so line widths, offsets and gradient grow with the
 * icon. An unknown name gives null, which leaves the choice of another picture to the caller.
 */
using System.Numerics;
using Dorvane.Engine.Drawing;
using SkiaSharp;

namespace Dorvane.Engine.Skin;

/// <summary>Icons for buttons, by name: SVG paths in a square of 24 units, drawn as thick lines.</summary>
internal static class Marks
{
    private const float Square = 24;
    private const float LineWidth = 4.2f;

    /// <summary>
    /// Each M starts a new stroke. A dot is a line of only 0.1 units, as in "M12 5V5.1": the round
    /// caps make a disc of it.
    /// </summary>
    private static readonly Dictionary<string, string> m_Lines = new()
    {
        ["mark-close"] = "M6 6L18 18M18 6L6 18",
        ["mark-tick"] = "M4.5 12.5L10 18L19.5 6.5",
        ["mark-plus"] = "M12 4.5V19.5M4.5 12H19.5",
        ["mark-minus"] = "M4.5 12H19.5",
        ["mark-left"] = "M15 4.5L7.5 12L15 19.5",
        ["mark-right"] = "M9 4.5L16.5 12L9 19.5",
        ["mark-up"] = "M4.5 15L12 7.5L19.5 15",
        ["mark-down"] = "M4.5 9L12 16.5L19.5 9",
        ["mark-back"] = "M10 5L4.5 10.5L10 16M5 10.5H14.5C21 10.5 21 19 14.5 19H11",
        ["mark-search"] = "M16 10.5A5.5 5.5 0 1 1 5 10.5A5.5 5.5 0 1 1 16 10.5ZM15 15L20 20",
        ["mark-help"] = "M8 8.5C8 3 16.5 3.5 16.5 8.5C16.5 12 12.2 11.5 12.2 15M12.2 20V20.1",
        ["mark-info"] = "M12 11V19M12 5V5.1",
        ["mark-again"] = "M18.2 15A6.8 6.8 0 1 1 11.5 7.4M12.5 4L17 7.4L12.5 10.8Z",
        ["mark-menu"] = "M5 6H19M5 12H19M5 18H19",
        ["mark-pause"] = "M8.5 5.5V18.5M15.5 5.5V18.5",
        ["mark-lock"] = "M6 11.5H18V19H6ZM8.5 11V8C8.5 3.5 15.5 3.5 15.5 8V11",
    };

    public static bool Has(string name) => m_Lines.ContainsKey(name);

    public static Picture? Find(string name, Vector2 size)
    {
        if (!m_Lines.TryGetValue(name, out var line))
            return null;
        // The shorter side counts: 60 by 40 gives 40, so a line of 4.2 becomes 4.2 * 40 / 24 = 7
        // wide.
        var side = size == default ? Square : Math.Min(size.X, size.Y);
        return SkinPicture.Make(name, new(side), bleed: 2, border: 0, (canvas, _) =>
        {
            canvas.Scale(side / Square);
            Paint(canvas, line);
        });
    }

    private static void Paint(SKCanvas canvas, string line)
    {
        using var path = SKPath.ParseSvgPathData(line);
        using var paint = new SKPaint
        {
            IsAntialias = true,
            IsStroke = true,
            StrokeCap = SKStrokeCap.Round,
            StrokeJoin = SKStrokeJoin.Round,
        };
        // A dark, slightly lower line around the icon sets it off from the button.
        paint.Color = new(0xb0102040);
        // This adds 1.2 on each side. Shifted down by 0.8, it shows 0.4 above a level line and 2
        // below.
        paint.StrokeWidth = LineWidth + 2.4f;
        canvas.Translate(0, 0.8f);
        canvas.DrawPath(path, paint);
        canvas.Translate(0, -0.8f);

        using var light = SKShader.CreateLinearGradient(
            new(0, 3),
            new(0, 21),
            [SKColors.White, new(0xffffe9b4)],
            SKShaderTileMode.Clamp
        );
        // A paint's opacity also applies to its shader, so the dark colour's 0xb0 would leave the
        // icon see-through.
        paint.Color = SKColors.White;
        paint.Shader = light;
        paint.StrokeWidth = LineWidth;
        canvas.DrawPath(path, paint);
    }
}
