using SkiaSharp;

namespace Dorvane.Engine.Skin;

/// <summary>Drawing operations that the painted pictures share.</summary>
internal sealed class Brush(SKCanvas canvas) : IDisposable
{
    private readonly SKPaint m_Paint = new() { IsAntialias = true };

    public void Shadow(SKRect box, float radius)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 3);
        box.Offset(0, 3);
        m_Paint.MaskFilter = blur;
        Fill(box, radius, 0x8c00142eu);
        m_Paint.MaskFilter = null;
    }

    public void Fill(SKRect box, float radius, uint colour)
    {
        m_Paint.Color = new(colour);
        canvas.DrawRoundRect(box, radius, radius, m_Paint);
    }

    /// <summary>Fills a box with a vertical gradient.</summary>
    public void Fill(SKRect box, float radius, Stop[] stops)
    {
        using var shader = VerticalGradient(box, stops);
        m_Paint.Shader = shader;
        Fill(box, radius, 0xffffffff);
        m_Paint.Shader = null;
    }

    public void Fill(SKPath path, SKRect box, Stop[] stops)
    {
        using var shader = VerticalGradient(box, stops);
        m_Paint.Shader = shader;
        m_Paint.Color = SKColors.White;
        canvas.DrawPath(path, m_Paint);
        m_Paint.Shader = null;
    }

    public void Outline(SKRect box, float radius, uint colour, float width = 1.2f)
    {
        m_Paint.Style = SKPaintStyle.Stroke;
        m_Paint.StrokeWidth = width;
        Fill(box, radius, colour);
        m_Paint.Style = SKPaintStyle.Fill;
    }

    public void Outline(SKPath path, uint colour)
    {
        m_Paint.Style = SKPaintStyle.Stroke;
        m_Paint.StrokeWidth = 2;
        m_Paint.StrokeJoin = SKStrokeJoin.Round;
        m_Paint.Color = new(colour);
        canvas.DrawPath(path, m_Paint);
        m_Paint.Style = SKPaintStyle.Fill;
    }

    /// <summary>
    /// Makes a box glossy: light on its upper half, and a weak reflection along its lower edge. On tall boxes the upper
    /// light fades out.
    /// </summary>
    public void Shine(SKRect box, float radius, float strength)
    {
        if (strength <= 0)
            return;
        // Clips to the box's own shape: the light on its upper half has smaller corners than a tall pill, and would
        // stick out.
        canvas.Save();
        using var shape = new SKRoundRect(box, radius);
        canvas.ClipRoundRect(shape, antialias: true);

        const float tallest = 44;
        var upperHeight = Math.Min(box.Height * 0.48f, tallest);
        var upper = new SKRect(box.Left + 2, box.Top + 1.5f, box.Right - 2, box.Top + upperHeight);
        var upperRadius = Math.Min(radius * 0.8f, upperHeight / 2);
        var upperEndStrength = upperHeight < tallest ? strength * 0.18f : 0;
        Fill(upper, upperRadius, Light(strength, upperEndStrength));

        var lowerHeight = Math.Min(box.Height * 0.3f, tallest / 2);
        var lower = new SKRect(box.Left + 1, box.Bottom - lowerHeight, box.Right - 1, box.Bottom - 1);
        var lowerRadius = Math.Min(radius * 0.9f, lower.Height / 2);
        var lowerEndStrength = strength * 0.3f;
        Fill(lower, lowerRadius, Light(0, lowerEndStrength));
        canvas.Restore();
    }

    /// <summary>
    /// Makes a box look recessed: a soft shadow inside all its edges but the lower one, and a thin, faint line of light
    /// all around.
    /// </summary>
    public void Sink(SKRect box, float radius)
    {
        canvas.Save();
        using var shape = new SKRoundRect(box, radius);
        canvas.ClipRoundRect(shape, antialias: true);
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 2.5f);
        m_Paint.MaskFilter = blur;
        // The shadow is a blurred line just outside the box, of which the clip leaves only the inner edge. At the bottom
        // it is too far away for that.
        var shadow = new SKRect(box.Left - 2, box.Top - 2, box.Right + 2, box.Bottom + 6);
        Outline(shadow, radius + 2, 0xb0000c24, width: 5);
        m_Paint.MaskFilter = null;
        canvas.Restore();

        var light = new SKRect(box.Left + 0.5f, box.Top - 1, box.Right - 0.5f, box.Bottom - 0.5f);
        Outline(light, radius, 0x30ffffff, width: 1);
    }

    public void Dispose() => m_Paint.Dispose();

    /// <summary>Returns a gradient of white light, with its strength at the top and at the bottom, 0 to 1.</summary>
    private static Stop[] Light(float top, float bottom) =>
        [
            new(0, WhiteWithAlpha(top)),
            new(1, WhiteWithAlpha(bottom)),
        ];

    private static uint WhiteWithAlpha(float alpha) => ((uint)(Math.Clamp(alpha, 0, 1) * 255) << 24) | 0xffffff;

    private static SKShader VerticalGradient(SKRect box, Stop[] stops) =>
        SKShader.CreateLinearGradient(
            new(0, box.Top),
            new(0, box.Bottom),
            [.. stops.Select(stop => new SKColor(stop.Colour))],
            [.. stops.Select(stop => stop.At)],
            SKShaderTileMode.Clamp
        );
}
