using System.Numerics;
using Dorvane.Engine.Drawing;
using SkiaSharp;

namespace Dorvane.Engine.Skin;

/// <summary>Paints white shapes for tinting, light effects, and the placeholder for missing pictures.</summary>
internal static class Lights
{
    /// <summary>Plain white, which widgets tint: for masks, bars and lines of any colour.</summary>
    public static Picture Solid(string name, Vector2 _) =>
        SkinPicture.Make(name, new(4), bleed: 0, border: 1, static (canvas, _) => canvas.Clear(SKColors.White));

    /// <summary>A thin horizontal line that fades out at both ends.</summary>
    public static Picture Line(string name, Vector2 _)
    {
        const float border = 80;
        const float stretchedWidth = 4;
        return SkinPicture.Make(name, new(2 * border + stretchedWidth, 2), bleed: 0, border, PaintLine);
    }

    /// <summary>
    /// A glowing golden frame for a rectangular hole in a dark overlay. It darkens the hole's corners, so that they
    /// look rounded.
    /// </summary>
    public static Picture Frame(string name, Vector2 size) =>
        SkinPicture.Make(name, size, bleed: 16, border: 0, PaintFrame);

    public static Picture Glow(string name, Vector2 size) => Round(name, size, PaintGlow);

    /// <summary>A circle of rays, shown rotating slowly behind prizes.</summary>
    public static Picture Rays(string name, Vector2 size) => Round(name, size, PaintRays);

    /// <summary>The placeholder for an unknown picture, in a colour that nobody overlooks.</summary>
    public static Picture Missing() => SkinPicture.Make("missing", new(48), bleed: 0, border: 0, PaintMissing);

    private static Picture Round(string name, Vector2 size, Action<SKCanvas, float> paint)
    {
        var side = size == default ? 128 : Math.Min(size.X, size.Y);
        var radius = side / 2;
        return SkinPicture.Make(name, new(side), bleed: 0, border: 0, (canvas, _) => paint(canvas, radius));
    }

    private static void PaintLine(SKCanvas canvas, Vector2 size)
    {
        using var ends = SKShader.CreateLinearGradient(
            default,
            new(size.X, 0),
            [SKColors.Transparent, new(0xa0ffffff), new(0xa0ffffff), SKColors.Transparent],
            [0, 0.48f, 0.52f, 1],
            SKShaderTileMode.Clamp
        );
        using var paint = new SKPaint { Shader = ends };
        canvas.DrawRect(0, 0, size.X, size.Y, paint);
    }

    private static void PaintFrame(SKCanvas canvas, Vector2 size)
    {
        var radius = Math.Min(24, Math.Min(size.X, size.Y) / 2);
        DarkenCorners(canvas, size, radius);

        // Wide, faint lines below the thin, opaque one make the glow.
        ReadOnlySpan<(float Width, byte Alpha)> lines = [(26, 30), (18, 50), (11, 90), (5, 255)];
        var gold = new SKColor(0xffffd24a);
        using var paint = new SKPaint { IsStroke = true, IsAntialias = true };
        foreach (var (width, alpha) in lines)
        {
            paint.StrokeWidth = width;
            paint.Color = gold.WithAlpha(alpha);
            canvas.DrawRoundRect(0, 0, size.X, size.Y, radius, radius, paint);
        }
    }

    /// <summary>Paints the four corners that a rounded hole leaves of its box, in the colour of the overlay.</summary>
    private static void DarkenCorners(SKCanvas canvas, Vector2 size, float radius)
    {
        var box = SKRect.Create(size.X, size.Y);
        using var hole = new SKRoundRect(box, radius);
        using var dark = new SKPaint { Color = new(0, 12, 34, 150) };
        canvas.Save();
        canvas.ClipRoundRect(hole, SKClipOperation.Difference, antialias: true);
        canvas.DrawRect(box, dark);
        canvas.Restore();
    }

    private static void PaintGlow(SKCanvas canvas, float radius)
    {
        using var soft = SKShader.CreateRadialGradient(
            new(radius, radius),
            radius,
            [SKColors.White, new(0x6effffff), new(0x00ffffff)],
            [0, 0.35f, 1],
            SKShaderTileMode.Clamp
        );
        using var paint = new SKPaint { Shader = soft };
        canvas.DrawCircle(radius, radius, radius, paint);
    }

    private static void PaintRays(SKCanvas canvas, float radius)
    {
        const int count = 12;
        using var rays = new SKPathBuilder();
        for (var i = 0; i < count; i++)
        {
            rays.MoveTo(radius, radius);
            rays.LineTo(OnCircle(MathF.Tau * i / count));
            rays.LineTo(OnCircle(MathF.Tau * (i + 0.5f) / count));
            rays.Close();
        }
        using var soft = SKShader.CreateRadialGradient(
            new(radius, radius),
            radius,
            [new(0xd0ffffff), new(0x70ffffff), new(0x00ffffff)],
            [0, 0.4f, 1],
            SKShaderTileMode.Clamp
        );
        using var paint = new SKPaint { Shader = soft, IsAntialias = true };
        using var path = rays.Detach();
        canvas.DrawPath(path, paint);

        SKPoint OnCircle(float angle) =>
            new(radius + radius * MathF.Cos(angle), radius + radius * MathF.Sin(angle));
    }

    private static void PaintMissing(SKCanvas canvas, Vector2 size)
    {
        canvas.Clear(new(0xffff00ff));
        using var paint = new SKPaint
        {
            Color = SKColors.Black,
            IsStroke = true,
            StrokeWidth = 4,
            IsAntialias = true,
        };
        canvas.DrawLine(0, 0, size.X, size.Y, paint);
        canvas.DrawLine(0, size.Y, size.X, 0, paint);
    }
}
