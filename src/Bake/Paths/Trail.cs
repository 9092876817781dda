using System.Numerics;
using Dorvane.Client.Scene;
using Dorvane.Engine.Scene;
using SkiaSharp;

namespace Dorvane.Bake.Paths;

/// <summary>Draws paths as a player would see them, for the people who design them. The frame is the screen.</summary>
public static class Trail
{
    private const int Width = 372;
    private const int Height = 240;
    private const float Scale = 0.26f;

    /// <param name="times">Path times (0 to 1) at which a fish is drawn. The last one is the brightest.</param>
    public static SKBitmap Of(IEnumerable<PathLinearInterpolator> paths, float[] times, bool withLine)
    {
        var picture = new SKBitmap(Width, Height);
        using var canvas = new SKCanvas(picture);
        canvas.Translate(Width / 2f, Height / 2f);
        // The stage's y axis points up.
        canvas.Scale(Scale, -Scale);
        using var paint = new SKPaint
        {
            IsAntialias = true,
            IsStroke = true,
            StrokeWidth = 6,
            Color = new(255, 255, 255, 120),
        };
        canvas.DrawRect(-Stage.Width / 2, -Stage.Height / 2, Stage.Width, Stage.Height, paint);

        foreach (var path in paths)
        {
            var colour = ColourAt(path.GetPos(0).Z);
            if (withLine)
            {
                paint.IsStroke = true;
                paint.Color = colour.WithAlpha(150);
                DrawLine(canvas, path, paint);
            }

            paint.IsStroke = false;
            for (var i = 0; i < times.Length; i++)
            {
                var alpha = (byte)(255 * (i + 1) / times.Length);
                paint.Color = colour.WithAlpha(alpha);
                DrawFish(canvas, path, times[i], paint);
            }
        }
        return picture;
    }

    /// <summary>Returns the colour of a path: near ones are white, distant ones blue.</summary>
    private static SKColor ColourAt(float depth)
    {
        var red = (byte)Math.Clamp(330 - depth * 0.35f, 0, 255);
        var green = (byte)Math.Clamp(380 - depth * 0.25f, 0, 255);
        return new(red, green, 255);
    }

    private static void DrawLine(SKCanvas canvas, PathLinearInterpolator path, SKPaint paint)
    {
        for (var i = 1; i < path.Samples.Length; i++)
        {
            var from = OnScreen(path.Samples[i - 1].pos);
            var to = OnScreen(path.Samples[i].pos);
            canvas.DrawLine(from, to, paint);
        }
    }

    private static void DrawFish(SKCanvas canvas, PathLinearInterpolator path, float time, SKPaint paint)
    {
        path.GetPosRotTimeScaling(time, out var place, out var turn);

        // A narrow kite, with a higher back than belly.
        Vector3[] corners = [new(9, 0, 0), new(0, 4, 0), new(-9, 0, 0), new(0, -2, 0)];
        var turned = corners.Select(corner => place + Vector3.Transform(corner, turn));
        SKPoint[] body = [.. turned.Select(OnScreen)];
        using var outline = new SKPathBuilder();
        outline.AddPoly(body);
        using var shape = outline.Detach();
        canvas.DrawPath(shape, paint);
    }

    private static SKPoint OnScreen(Vector3 place)
    {
        var screen = Lens.ToScreen(place);
        return new(screen.X, screen.Y);
    }
}
