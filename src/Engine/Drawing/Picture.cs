using System.Numerics;
using SkiaSharp;

namespace Dorvane.Engine.Drawing;

/// <summary>
/// A picture with a name. It is painted, or read from a file, when it is first drawn, and again when the window's size
/// changes.
/// Only one canvas may draw a picture, since that canvas keeps its cache entry in <see cref="Slot"/>.
/// </summary>
public sealed class Picture(string name, Vector2 size, Func<float, SKBitmap> paint)
{
    private Ahead? m_Ahead;
    private (float Width, Picture Picture)? m_Wide;

    public string Name { get; } = name;

    /// <summary>Size in window units, without the bleed.</summary>
    public Vector2 Size { get; } = size;

    /// <summary>Widths of the borders that keep their size when the picture is stretched, in window units.</summary>
    public Sides Border { get; init; }

    /// <summary>Width of the margin for shadows and glows around the picture, on every side, in window units.</summary>
    public float Bleed { get; init; }

    /// <summary>
    /// Returns this picture scaled to a width in window units, and painted in the resolution for that width.
    /// </summary>
    public Picture AsWideAs(float width)
    {
        if (m_Wide?.Width == width)
            return m_Wide.Value.Picture;
        var factor = width / Size.X;
        var wide = factor == 1 ? this : new(Name, Size * factor, scale => paint(scale * factor));
        m_Wide = (width, wide);
        return wide;
    }

    /// <summary>The canvas's cache entry for this picture; null if it has none. Only the canvas uses it.</summary>
    public object? Slot { get; set; }

    /// <summary>
    /// Paints the picture, with <paramref name="scale"/> pixels per window unit, as premultiplied RGBA, including the
    /// bleed. The caller disposes the bitmap. Safe on any thread.
    /// </summary>
    public SKBitmap Paint(float scale)
    {
        var ahead = Interlocked.Exchange(ref m_Ahead, null);
        if (ahead?.Scale == scale)
            return ahead.Painted.GetAwaiter().GetResult();
        return paint(scale);
    }

    /// <summary>
    /// Paints the picture on another thread, for a canvas that will soon draw it. The next <see cref="Paint"/> returns
    /// the result, if it has the same scale.
    /// </summary>
    public Task PaintAhead(float scale)
    {
        var ahead = m_Ahead;
        if (ahead?.Scale != scale)
        {
            ahead = new(scale, Task.Run(() => paint(scale)));
            m_Ahead = ahead;
        }
        return ahead.Painted;
    }

    private sealed record Ahead(float Scale, Task<SKBitmap> Painted);
}

public readonly record struct Sides(float Left, float Bottom, float Right, float Top)
{
    public Sides(float all)
        : this(all, all, all, all) { }
}
