using System.Diagnostics;
using Dorvane.Engine.Drawing;
using SkiaSharp;

namespace Dorvane.Desktop.Drawing;

/// <summary>Paints the pictures that the <see cref="Atlas"/> doesn't have yet.</summary>
/// <param name="mayPaintLater">Limits how long a frame may paint. The rest is painted by other threads and appears a
/// frame or two later, so that the game never stalls.</param>
internal sealed class Painter(bool mayPaintLater)
{
    /// <summary>How long one frame may paint before other threads take over.</summary>
    private static readonly TimeSpan m_MostPaintingTime = TimeSpan.FromMilliseconds(6);

    /// <summary>The pictures that other threads paint, or have painted since they were last asked for.</summary>
    private readonly Dictionary<(Picture, Dye), (float Scale, Task<SKBitmap> Painted)> m_Ordered = [];

    /// <summary>How long the current frame has painted.</summary>
    private TimeSpan m_PaintingTime;

    public void BeginFrame() => m_PaintingTime = default;

    /// <summary>
    /// Paints a picture, or takes it from the thread that painted it. Returns null if it will be ready in a later
    /// frame.
    /// </summary>
    public SKBitmap? Paint(Picture picture, Dye dye, float scale)
    {
        if (m_Ordered.TryGetValue((picture, dye), out var order))
        {
            if (!order.Painted.IsCompleted)
                return null;
            m_Ordered.Remove((picture, dye));
            var ready = order.Painted.GetAwaiter().GetResult();
            if (order.Scale == scale)
                return ready;
            // The window's size has changed in the meantime, so the picture is painted again.
            ready.Dispose();
        }

        if (mayPaintLater && m_PaintingTime > m_MostPaintingTime)
        {
            var task = Task.Run(() => PaintNow(picture, dye, scale));
            m_Ordered[(picture, dye)] = (scale, task);
            return null;
        }
        var start = Stopwatch.GetTimestamp();
        var painted = PaintNow(picture, dye, scale);
        m_PaintingTime += Stopwatch.GetElapsedTime(start);
        return painted;
    }

    private static SKBitmap PaintNow(Picture picture, in Dye dye, float scale)
    {
        var painted = picture.Paint(scale);
        if (painted.ColorType != SKColorType.Rgba8888 || painted.AlphaType == SKAlphaType.Unpremul)
            throw new InvalidOperationException(
                $"{picture.Name} is painted as {painted.ColorType}, {painted.AlphaType}, not as premultiplied RGBA."
            );
        if (dye.Way != Ink.Plain)
            dye.Apply(painted);
        return painted;
    }
}
