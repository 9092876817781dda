using System.Numerics;
using System.Runtime.CompilerServices;
using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Widgets;

/// <summary>
/// Arranges its node's shown children in lines, to the right and down from the node's position. Does so again by itself
/// when a child is added, removed, shown or hidden.
/// </summary>
public sealed class Grid : Behaviour
{
    /// <summary>
    /// <see cref="HashOfShownChildren"/> when the children were last arranged; 0 if they must be arranged again.
    /// </summary>
    private int m_ArrangedChildren;

    /// <summary>Size of each child's cell. If the width or height is 0, that of the child's widget is used.</summary>
    public Vector2 Cell { get; set; }

    public Vector2 Gap { get; set; }

    /// <summary>Children per line; 0 for all in one line.</summary>
    public int Columns { get; set; } = 1;

    /// <summary>Size of the area that the children cover together.</summary>
    public Vector2 Extent { get; private set; }

    /// <summary>
    /// Shows one row for each of <paramref name="things"/>. Rows are copies of a template; they are kept, and reused
    /// when the list is filled again.
    /// </summary>
    /// <param name="show">Fills a row with its thing.</param>
    /// <param name="template">The row template; null for the usual one, child 0 of the grid's parent.</param>
    public void Fill<T>(IReadOnlyList<T> things, Action<Node, T> show, Node? template = null)
    {
        template ??= UsualTemplate();
        for (var i = 0; i < things.Count; i++)
        {
            var row = i < Node.Children.Count ? Node[i] : template.CopyUnder(Node);
            row.Shown = true;
            show(row, things[i]);
        }
        for (var i = things.Count; i < Node.Children.Count; i++)
            Node[i].Shown = false;
        Reposition();
    }

    public void Reposition()
    {
        m_ArrangedChildren = HashOfShownChildren();
        Extent = default;
        var column = 0;
        var x = 0f;
        var y = 0f;
        var lineHeight = 0f;
        foreach (var child in Node.Children)
        {
            if (!child.Shown)
                continue;
            if (Columns > 0 && column == Columns)
            {
                column = 0;
                x = 0;
                y = y + lineHeight + Gap.Y;
                lineHeight = 0;
            }

            var widget = child.Get<Widget>();
            var size = SizeOf(widget);
            var pivot = widget?.Pivot ?? new(0.5f);
            var pivotFromLeft = size.X * pivot.X;
            var pivotFromTop = size.Y * (1 - pivot.Y);
            // Here y is counted downwards, and on the stage upwards.
            child.Place = new(x + pivotFromLeft, -y - pivotFromTop, child.Place.Z);

            x += size.X + Gap.X;
            lineHeight = Math.Max(lineHeight, size.Y);
            var lowerRight = new Vector2(x - Gap.X, y + lineHeight);
            Extent = Vector2.Max(Extent, lowerRight);
            column++;
        }
        Node.Parent?.Get<ScrollArea>()?.StayInside();
    }

    protected internal override void LateUpdate(float seconds)
    {
        if (m_ArrangedChildren != HashOfShownChildren())
            Reposition();
    }

    protected override void Copied()
    {
        base.Copied();
        m_ArrangedChildren = 0;
    }

    private Node UsualTemplate() =>
        Node.Parent?[0] ?? throw new InvalidOperationException($"{Node.Path} is in no list with a row template.");

    private Vector2 SizeOf(Widget? widget)
    {
        if (widget is null)
            return Cell;
        var width = Cell.X > 0 ? Cell.X : widget.Size.X;
        var height = Cell.Y > 0 ? Cell.Y : widget.Size.Y;
        return new(width, height);
    }

    /// <summary>Returns a number that changes when other children are shown, or in another order.</summary>
    private int HashOfShownChildren()
    {
        var hash = 1;
        for (var i = 0; i < Node.Children.Count; i++)
            if (Node.Children[i].Shown)
                hash = hash * 31 + RuntimeHelpers.GetHashCode(Node.Children[i]);
        return hash;
    }
}
