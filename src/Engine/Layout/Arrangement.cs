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
        var widths = flowing.ConvertAll(child => child.KnownSize.X);
        var heights = flowing.ConvertAll(child => child.KnownSize.Y);
        float width;
        float height;
        if (draft.Flow == Flow.Row)
        {
            width = TotalLength(widths, draft.Gap);
            height = Largest(heights);
        }
        else
        {
            // A text takes the width that it gets, so a column with a text has no width of its own.
            var areAllKnown = widths.TrueForAll(length => length > 0);
            width = areAllKnown ? Largest(widths) : 0;
            height = TotalLength(heights, draft.Gap);
        }
        // An unknown width or height stays 0.
        draft.NeededSize = new(AddPadding(width, draft.Pad.X), AddPadding(height, draft.Pad.Y));

        // Returns 0 if there are no lengths.
        static float Largest(List<float> lengths) => lengths.DefaultIfEmpty().Max();

        static float AddPadding(float length, float pad) => length > 0 ? length + 2 * pad : 0;
    }

    /// <summary>Sets the size of a node, then the sizes and positions of its children.</summary>
    public static void Arrange(Draft draft, Vector2 size)
    {
        SetSize(draft, size);
        var pivot = draft.Node.Get<Widget>()?.Pivot ?? new(0.5f);
        var box = Box.Around(default, size, pivot);
        var room = size - 2 * draft.Pad;

        var corner = new Vector2(box.Left, box.Bottom);
        foreach (var child in draft.Children)
            if (child.IsPlaced)
                PutAtPoint(child, corner + size * child.AttachedTo, room);

        var flowing = draft.Children.Where(child => !child.IsPlaced).ToList();
        if (draft.Flow == Flow.Scroll)
            PutInScroll(draft, flowing, box, room);
        else if (draft.Node.Get<Grid>() is { } grid)
        {
            foreach (var child in flowing)
                Arrange(child, CompleteSize(child.Size, grid.Cell));
            // The grid itself sets its children's positions.
            grid.Reposition();
        }
        else if (draft.Flow == Flow.Free)
        {
            foreach (var child in flowing)
                PutAt(child, CompleteSize(child.Size, room), box.Centre);
        }
        else
            PutInLine(draft, flowing, box, room);
    }

    /// <summary>Returns the sum of lengths and the gaps between them; 0 if one of the lengths isn't known.</summary>
    private static float TotalLength(List<float> lengths, float gap)
    {
        if (lengths.Count == 0 || lengths.Exists(length => length <= 0))
            return 0;
        return lengths.Sum() + (lengths.Count - 1) * gap;
    }

    /// <summary>
    /// Places a child that is attached to a point of its parent's box, by the same point of its own: at the parent's
    /// upper right corner lies its upper right corner.
    /// </summary>
    /// <param name="position">Position of that point.</param>
    /// <param name="room">The parent's size without its padding.</param>
    private static void PutAtPoint(Draft child, Vector2 position, Vector2 room)
    {
        var point = child.AttachedTo;
        Vector2 size;
        if (child.Node.Get<Widget>() is Label label)
        {
            size = child.Size;
            SetPivot(label, size, point);
        }
        else
            size = CompleteSize(child.KnownSize, room);

        // From that point of the child to its middle. A label without a size of its own has no middle yet, so it is
        // placed by its pivot, which is the point itself.
        var toMiddle = size * (new Vector2(0.5f) - point);
        var offset = child.At ?? default;
        PutAt(child, size, position + toMiddle + offset);
    }

    /// <summary>
    /// Sets the pivot of a label that is attached to a point. Without a width of its own, the label is as wide as its
    /// text, and the text grows away from that point: the pivot is the point itself. With a width, the pivot is in the
    /// middle, as usual. The same applies to the height.
    /// </summary>
    /// <param name="size">The label's own size. A width or height of 0 is that of the text.</param>
    private static void SetPivot(Label label, Vector2 size, Vector2 point)
    {
        var pivotX = size.X > 0 ? 0.5f : point.X;
        var pivotY = size.Y > 0 ? 0.5f : point.Y;
        label.Pivot = new(pivotX, pivotY);
    }

    /// <summary>Arranges a child, and puts its middle at a position in its parent.</summary>
    private static void PutAt(Draft child, Vector2 size, Vector2 middle)
    {
        var pivot = child.Node.Get<Widget>()?.Pivot ?? new(0.5f);
        child.Node.Place = new(middle + size * (pivot - new Vector2(0.5f)), 0);
        Arrange(child, size);
    }

    /// <summary>
    /// Places children in a row or column. Those without a length of their own share the remaining space equally.
    /// </summary>
    private static void PutInLine(Draft draft, List<Draft> children, Box box, Vector2 room)
    {
        var isRow = draft.Flow == Flow.Row;
        var gaps = Math.Max(0, children.Count - 1) * draft.Gap;
        var knownLengths = children.Sum(child => LengthOf(child.KnownSize));
        var free = LengthOf(room) - knownLengths - gaps;
        var growingCount = children.Count(child => LengthOf(child.KnownSize) == 0);
        var hasNoRoom = free < 0 || (free == 0 && growingCount > 0);
        if (hasNoRoom)
            throw draft.Tag.Fault($"its children need {-free:0} units more than the {LengthOf(room):0} there are");

        // The free space belongs to the growing children. If there are none, it is divided before and after the
        // children by their alignment, which is 0 at the left and at the bottom. A column begins at the top.
        var growingLength = 0f;
        var spaceBefore = 0f;
        if (growingCount > 0)
            growingLength = free / growingCount;
        else
        {
            var fractionBefore = isRow ? draft.Alignment.X : 1 - draft.Alignment.Y;
            spaceBefore = free * fractionBefore;
        }

        if (isRow)
        {
            var start = new Vector2(box.Left + draft.Pad.X + spaceBefore, box.Centre.Y);
            PutInRow(children, start, draft.Gap, usualSize: new(growingLength, room.Y));
        }
        else
        {
            var start = new Vector2(box.Centre.X, box.Top - draft.Pad.Y - spaceBefore);
            PutInColumn(children, start, draft.Gap, usualSize: new(room.X, growingLength));
        }

        float LengthOf(Vector2 size) => isRow ? size.X : size.Y;
    }

    /// <summary>Places children from left to right.</summary>
    /// <param name="start">The middle of the first child's left edge.</param>
    /// <param name="usualSize">The width and height for children without their own.</param>
    private static void PutInRow(List<Draft> children, Vector2 start, float gap, Vector2 usualSize)
    {
        var left = start.X;
        foreach (var child in children)
        {
            var width = child.KnownSize.X > 0 ? child.KnownSize.X : usualSize.X;
            // A child without a height of its own fills the row, even if its children need less.
            var height = child.Size.Y > 0 ? child.Size.Y : usualSize.Y;
            var middle = new Vector2(left + width / 2, start.Y);
            PutAt(child, new(width, height), middle);
            left += width + gap;
        }
    }

    /// <summary>Places children from top to bottom.</summary>
    /// <param name="start">The middle of the first child's upper edge.</param>
    /// <param name="usualSize">The width and height for children without their own.</param>
    private static void PutInColumn(List<Draft> children, Vector2 start, float gap, Vector2 usualSize)
    {
        var top = start.Y;
        foreach (var child in children)
        {
            // A child without a width of its own fills the column, even if its children need less.
            var width = child.Size.X > 0 ? child.Size.X : usualSize.X;
            var height = child.KnownSize.Y > 0 ? child.KnownSize.Y : usualSize.Y;
            var middle = new Vector2(start.X, top - height / 2);
            PutAt(child, new(width, height), middle);
            top -= height + gap;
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
        var columnWidth = grid is null ? 0 : ColumnWidth(grid, room.X);
        var rowSize = new Vector2(columnWidth, RowHeight);
        foreach (var child in children)
        {
            if (child.Node.Get<ScrollBar>() is not null)
            {
                PutScrollBar(child, box);
                continue;
            }
            child.Node.Place = new(corner, 0);
            if (child.Node.Get<Grid>() is not null)
                Arrange(child, room);
            else if (grid is not null)
                Arrange(child, CompleteSize(child.Size, rowSize));
            else
                PutContent(child, room.X);
        }
    }

    /// <summary>Returns the width of a grid's columns if they fill <paramref name="width"/> with their gaps.</summary>
    private static float ColumnWidth(Grid grid, float width)
    {
        var columns = Math.Max(1, grid.Columns);
        var gaps = (columns - 1) * grid.Gap.X;
        return (width - gaps) / columns;
    }

    /// <summary>Puts a scroll bar at the right edge of its scroll area.</summary>
    private static void PutScrollBar(Draft bar, Box box)
    {
        const float margin = 12;
        var size = CompleteSize(bar.Size, new(BarWidth / 2, box.Height - 2 * margin));
        var middle = new Vector2(box.Right - BarWidth * 0.6f, box.Centre.Y);
        PutAt(bar, size, middle);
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
        // A text without a background sets its own height when it is wrapped. Get returns the first widget, which would
        // be the background.
        var size = new Vector2(width, 0);
        var isOnlyText = content.Node.Get<Widget>() is Label;
        if (!isOnlyText)
            size = CompleteSize(content.KnownSize, size);
        Arrange(content, size);
    }

    private static void SetSize(Draft draft, Vector2 size)
    {
        var node = draft.Node;
        if (node.Get<Widget>() is null)
            node.Add(new Sprite());
        var background = node.Get<Widget>();
        foreach (var component in node.Components)
        {
            if (component is not Widget widget)
                continue;
            // A label on top of another widget of the same node, its background, keeps the padding free.
            var isPadded = widget is Label && widget != background;
            widget.Size = isPadded ? size - 2 * draft.Pad : size;
        }
        var pane = node.Pane;
        if (pane?.Clip is not null)
            pane.Clip = node.Need<Widget>().Box;
    }

    /// <summary>
    /// Returns <paramref name="size"/>, with a width or height of 0 replaced by that of <paramref name="usual"/>.
    /// </summary>
    public static Vector2 CompleteSize(Vector2 size, Vector2 usual) =>
        new(size.X > 0 ? size.X : usual.X, size.Y > 0 ? size.Y : usual.Y);
}
