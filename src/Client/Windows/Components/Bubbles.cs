using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>Bubbles that rise through the area of the widget on the same node.</summary>
public sealed class Bubbles(int count) : Visual
{
    private Picture? m_Picture;

    protected override void Copied() => m_Picture = null;

    protected override void Draw(ICanvas canvas)
    {
        m_Picture ??= Node.Stage!.Gallery.Find("Glow/bubble");
        var box = Node.Need<Widget>().Box;
        var seconds = GlobalTimer.Instance.Ticks / 1000f;
        for (var i = 0; i < count; i++)
        {
            // Each bubble has its own path, size and speed, which only depend on its index.
            var chance = i * 0.618034f % 1;
            var size = 5 + i * 7 % 13;
            var way = (seconds * (0.05f + size * 0.004f) + i * 0.37f) % 1;
            var x = box.Left + box.Width * chance + 8 * MathF.Sin(seconds * 1.3f + i);
            var colour = Colour.White.WithAlpha(0.75f * MathF.Sin(MathF.PI * way));
            canvas.Quad(
                m_Picture,
                Box.Around(new(x, box.Bottom + box.Height * way), new(size), new(0.5f)),
                Part.Whole,
                colour,
                colour
            );
        }
    }
}
