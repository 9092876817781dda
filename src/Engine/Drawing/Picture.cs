using System.Numerics;
using SkiaSharp;

namespace Dorvane.Engine.Drawing;

/// <summary>
/// Something to draw by name: painted or read from a file when it is first seen, and again when the window's size changes.
/// One canvas draws a picture; it keeps its place on the graphics card in it.
/// </summary>
public sealed class Picture(string name, Vector2 size, Func<float, SKBitmap> paint)
{
    private Ahead? m_Ahead;
    private (float Width, Picture Picture)? m_Wide;

    public string Name { get; } = name;

    /// <summary>In window units, without the bleed.</summary>
    public Vector2 Size { get; } = size;

    /// <summary>What keeps its size when the picture is stretched, in units from each side.</summary>
    public Sides Border { get; init; }

    /// <summary>How far shadows and glows reach beyond the picture's size, on every side.</summary>
    public float Bleed { get; init; }

    /// <summary>The same for showing it so wide: it is painted for that.</summary>
    public Picture AsWideAs(float width)
    {
        if (m_Wide?.Width == width)
            return m_Wide.Value.Picture;
        var share = width / Size.X;
        var wide = share == 1 ? this : new(Name, Size * share, scale => paint(scale * share));
        m_Wide = (width, wide);
        return wide;
    }

    /// <summary>For the canvas alone: where it keeps the picture.</summary>
    public object? Slot { get; set; }

    /// <summary>Paints it with so many pixels a unit: premultiplied RGBA, bleed included; the caller disposes it. Any thread.</summary>
    public SKBitmap Paint(float scale)
    {
        var ahead = Interlocked.Exchange(ref m_Ahead, null);
        return ahead?.Scale == scale ? ahead.Painted.GetAwaiter().GetResult() : paint(scale);
    }

    /// <summary>Has it painted by another thread, for the canvas that will show it soon.</summary>
    public Task PaintAhead(float scale)
    {
        var ahead = m_Ahead;
        if (ahead?.Scale != scale)
            m_Ahead = ahead = new(scale, Task.Run(() => paint(scale)));
        return ahead.Painted;
    }

    private sealed record Ahead(float Scale, Task<SKBitmap> Painted);
}

public readonly record struct Sides(float Left, float Bottom, float Right, float Top)
{
    public Sides(float all) : this(all, all, all, all)
    {
    }
}
