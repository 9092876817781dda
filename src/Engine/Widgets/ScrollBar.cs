using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Widgets;

/// <summary>
/// Shows and sets the position of a <see cref="ScrollArea"/>: the one on the parent node, or else the first one among
/// the parent's children. The bar is hidden while the whole content is visible.
/// </summary>
public sealed class ScrollBar : Widget, ISliding
{
    private const float Shortest = 28;

    public float Value
    {
        get => Area?.Position ?? 0;
        set
        {
            if (Area is { } area)
                area.Position = value;
        }
    }

    private ScrollArea? Area
    {
        get
        {
            var area = Node.Parent?.Get<ScrollArea>();
            for (var i = 0; area is null && i < Node.Parent?.Children.Count; i++)
                area = Node.Parent[i].Get<ScrollArea>();
            return area;
        }
    }

    public float ValueAt(Vector2 point)
    {
        var thumb = Thumb(Area?.Seen ?? 1);
        return Math.Clamp((Box.Top - thumb / 2 - point.Y) / Math.Max(1, Size.Y - thumb), 0, 1);
    }

    protected internal override void Draw(ICanvas canvas)
    {
        if (Area is not { Seen: < 1 } area)
            return;
        var box = Box;
        var thumb = Thumb(area.Seen);
        var top = box.Top - (box.Height - thumb) * area.Position;
        PictureBox.Draw(canvas, this, "scroll", box);
        PictureBox.Draw(canvas, this, "scroll-thumb", box with { Top = top, Bottom = top - thumb });
    }

    private float Thumb(float seen) => Math.Max(Shortest, MathF.Round(Size.Y * seen));
}
