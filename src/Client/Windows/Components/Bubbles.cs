using System.Numerics;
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
        for (var index = 0; index < count; index++)
        {
            // Each bubble has its own column, size and speed, which only depend on its index.
            var column = (index * 0.618034f) % 1;
            var size = 5 + ((index * 7) % 13);
            var speed = 0.05f + size * 0.004f;

            // The fraction of the height that the bubble has risen.
            var progress = (seconds * speed + index * 0.37f) % 1;
            var sway = 8 * MathF.Sin(seconds * 1.3f + index);
            var x = box.Left + box.Width * column + sway;
            var y = box.Bottom + box.Height * progress;
            var alpha = 0.75f * MathF.Sin(MathF.PI * progress);
            var colour = Colour.White.WithAlpha(alpha);
            var centre = new Vector2(x, y);
            var bubble = Box.Around(centre, new Vector2(size), pivot: new(0.5f));
            canvas.Quad(m_Picture, bubble, Part.Whole, colour, colour);
        }
    }
}
