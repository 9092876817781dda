using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Engine.Layout;

/// <summary>Sets the sizes and positions of a layout's nodes, from the outermost node inwards.</summary>
internal static class Arrangement
{
    private const float RowHeight = 64;
    private const float BarWidth = 12;

    /// <summary>
    /// Calculates how much room each row and column needs for its children, from the innermost outwards. Those without
    /// a size of their own get this size.
    /// </summary>
    public static void Measure(Draft draft)
    {
        foreach (var child in draft.Children)
            Measure(child);
        if (draft.Flow is not (Flow.Row or Flow.Column))
            return;

        var flowing = draft.Children.Where(child => !child.IsPlaced).ToList();
        var gaps = Math.Max(0, flowing.Count - 1) * draft.Gap;
        float Sum(Func<Draft, float> side) =>
            flowing.Count > 0 && flowing.All(child => side(child) > 0) ? flowing.Sum(side) + gaps : 0;
        float Most(Func<Draft, float> side) => flowing.Select(side).DefaultIfEmpty().Max();

        // A text takes the width that it gets, so a column with a text has no width of its own.
        var hasWidth = flowing.All(child => child.Least.X > 0);
        var need =
            draft.Flow == Flow.Row
                ? new Vector2(Sum(child => child.Least.X), Most(child => child.Least.Y))
                : new Vector2(hasWidth ? Most(child => child.Least.X) : 0, Sum(child => child.Least.Y));
        draft.Need = new(need.X > 0 ? need.X + 2 * draft.Pad.X : 0, need.Y > 0 ? need.Y + 2 * draft.Pad.Y : 0);
    }

    /// <summary>Sets the size of a node, then the sizes and positions of its children.</summary>
    public static void Put(Draft draft, Vector2 size)
    {
        SetSize(draft, size);
        var pivot = draft.Node.Get<Widget>()?.Pivot ?? new(0.5f);
        var box = Box.Around(default, size, pivot);
        var room = size - 2 * draft.Pad;

        foreach (var child in draft.Children.Where(child => child.IsPlaced))
        {
            var to = child.To ?? new(0.5f);
            var own = Fill(child.Least, room);
            if (child.Node.Get<Widget>() is Label label)
            {
                // Without a size of its own, a label is as large as its text, which grows away from the point that the
                // label is attached to.
                own = child.Size;
                label.Pivot = new(own.X > 0 ? 0.5f : to.X, own.Y > 0 ? 0.5f : to.Y);
            }
            Put(
                child,
                own,
                new Vector2(box.Left, box.Bottom) + size * to + own * (new Vector2(0.5f) - to) + (child.At ?? default)
            );
        }

        var flowing = draft.Children.Where(child => !child.IsPlaced).ToList();
        if (draft.Flow == Flow.Scroll)
            PutInScroll(draft, flowing, box, room);
        else if (draft.Node.Get<Grid>() is { } grid)
        {
            flowing.ForEach(child => Put(child, Fill(child.Size, grid.Cell)));
            grid.Reposition();
        }
        else if (draft.Flow == Flow.Free)
            flowing.ForEach(child => Put(child, Fill(child.Size, room), box.Centre));
        else
            PutInLine(draft, flowing, box, room);
    }

    private static void Put(Draft child, Vector2 size, Vector2 middle)
    {
        var pivot = child.Node.Get<Widget>()?.Pivot ?? new(0.5f);
        child.Node.Place = new(middle + size * (pivot - new Vector2(0.5f)), 0);
        Put(child, size);
    }

    /// <summary>
    /// Places children in a row or column. Those without a length of their own share the remaining space equally.
    /// </summary>
    private static void PutInLine(Draft draft, List<Draft> children, Box box, Vector2 room)
    {
        var isRow = draft.Flow == Flow.Row;
        float Along(Vector2 size) => isRow ? size.X : size.Y;
        var free =
            Along(room) - children.Sum(child => Along(child.Least)) - Math.Max(0, children.Count - 1) * draft.Gap;
        var growing = children.Count(child => Along(child.Least) == 0);
        if (free < 0 || free == 0 && growing > 0)
            throw draft.Tag.Fault($"its children need {-free:0} units more than the {Along(room):0} there are");

        var share = growing > 0 ? free / growing : 0;
        var start = growing > 0 ? 0 : free * (isRow ? draft.Stand.X : 1 - draft.Stand.Y);
        var next = isRow ? box.Left + draft.Pad.X + start : box.Top - draft.Pad.Y - start;
        foreach (var child in children)
        {
            var length = Along(child.Least) > 0 ? Along(child.Least) : share;
            var size = Fill(child.Size, isRow ? new(length, room.Y) : new(room.X, length));
            var half = Along(size) / 2;
            Put(child, size, isRow ? new(next + half, box.Centre.Y) : new(box.Centre.X, next - half));
            next += (2 * half + draft.Gap) * (isRow ? 1 : -1);
        }
    }

    /// <summary>
    /// Places the children of a scroll area. A list's row template gets the width of one column of the grid, and the
    /// scroll bar is at the right edge.
    /// </summary>
    private static void PutInScroll(Draft draft, List<Draft> children, Box box, Vector2 room)
    {
        var corner = new Vector2(box.Left + draft.Pad.X, box.Top - draft.Pad.Y);
        if (children.Exists(child => child.Node.Get<ScrollBar>() is not null))
            room.X -= BarWidth;
        var grid = children.Select(child => child.Node.Get<Grid>()).FirstOrDefault(grid => grid is not null);
        var columns = Math.Max(1, grid?.Columns ?? 1);
        var column = (room.X - (columns - 1) * (grid?.Gap.X ?? 0)) / columns;
        foreach (var child in children)
        {
            if (child.Node.Get<ScrollBar>() is not null)
            {
                var size = Fill(child.Size, new(BarWidth / 2, box.Height - 24));
                Put(child, size, new(box.Right - BarWidth * 0.6f, box.Centre.Y));
                continue;
            }
            child.Node.Place = new(corner, 0);
            if (child.Node.Get<Grid>() is not null)
                Put(child, room);
            else if (grid is not null)
                Put(child, Fill(child.Size, new(column, RowHeight)));
            else
                PutContent(child, room.X);
        }
    }

    /// <summary>
    /// Lets the content of a scroll area extend to the right and down from its upper left corner. A text is wrapped and
    /// gets the height that it needs.
    /// </summary>
    private static void PutContent(Draft content, float width)
    {
        foreach (var component in content.Node.Components)
            if (component is Widget widget)
                widget.Pivot = new(0, 1);
        if (content.Node.Get<Label>() is { } text)
            text.Wraps = true;
        Put(content, content.Node.Get<Widget>() is Label ? new(width, 0) : Fill(content.Least, new(width, 0)));
    }

    private static void SetSize(Draft draft, Vector2 size)
    {
        var node = draft.Node;
        if (node.Get<Widget>() is null)
            node.Add(new Sprite());
        foreach (var component in node.Components)
            if (component is Widget widget)
                // A label on top of another widget of the same node, its background, keeps the padding free.
                widget.Size = widget is Label && widget != node.Get<Widget>() ? size - 2 * draft.Pad : size;
        if (node.Pane is { Clip: not null } pane)
            pane.Clip = node.Need<Widget>().Box;
    }

    /// <summary>
    /// Returns <paramref name="size"/>, with a width or height of 0 replaced by that of <paramref name="usual"/>.
    /// </summary>
    public static Vector2 Fill(Vector2 size, Vector2 usual) =>
        new(size.X > 0 ? size.X : usual.X, size.Y > 0 ? size.Y : usual.Y);
}
