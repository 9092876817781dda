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
            if (Node.Parent is not { } parent)
                return null;
            if (parent.Get<ScrollArea>() is { } parentArea)
                return parentArea;
            for (var i = 0; i < parent.Children.Count; i++)
                if (parent[i].Get<ScrollArea>() is { } area)
                    return area;
            return null;
        }
    }

    public float ValueAt(Vector2 point)
    {
        var thumbLength = ThumbLength(Area?.Seen ?? 1);
        var distance = Box.Top - thumbLength / 2 - point.Y;
        var length = Math.Max(1, Size.Y - thumbLength);
        return Math.Clamp(distance / length, 0, 1);
    }

    protected internal override void Draw(ICanvas canvas)
    {
        var area = Area;
        if (area is null)
            return;
        // There is no bar while the whole content is visible.
        var hasHiddenContent = area.Seen < 1;
        if (!hasHiddenContent)
            return;

        var box = Box;
        var thumbLength = ThumbLength(area.Seen);
        var top = box.Top - (box.Height - thumbLength) * area.Position;
        var thumb = box with { Top = top, Bottom = top - thumbLength };
        PictureBox.Draw(canvas, this, "scroll", box);
        PictureBox.Draw(canvas, this, "scroll-thumb", thumb);
    }

    /// <param name="seen">The fraction of the content that is visible.</param>
    private float ThumbLength(float seen) => Math.Max(Shortest, MathF.Round(Size.Y * seen));
}
