using System.Numerics;
using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Layout;

internal enum Flow
{
    /// <summary>Each child is in the middle, on top of those before it.</summary>
    Free,
    Column,
    Row,

    /// <summary>The content of a scroll area, starting at its upper left corner.</summary>
    Scroll,
}

/// <summary>
/// A node of a layout that is being read, with the attributes of its element that determine its size and position.
/// </summary>
internal sealed class Draft(Tag tag, Node node)
{
    public Tag Tag { get; } = tag;

    public Node Node { get; } = node;

    public List<Draft> Children { get; } = [];

    /// <summary>
    /// Size from the element, its picture or its text. A width or height of 0 depends on the children or the parent.
    /// </summary>
    public Vector2 Size { get; set; } = tag.Pair("size", 'x') ?? default;

    /// <summary>The room that a row or column needs for its children.</summary>
    public Vector2 NeededSize { get; set; }

    /// <summary>
    /// <see cref="Size"/>, with a width or height of 0 replaced by that of <see cref="NeededSize"/>. What is still 0
    /// depends on the parent.
    /// </summary>
    public Vector2 KnownSize => Arrangement.CompleteSize(Size, NeededSize);

    /// <summary>Offset from the parent's middle, or from the point that <see cref="To"/> names.</summary>
    public Vector2? At { get; } = tag.Pair("at", ',');

    public Vector2? To { get; } = Corners.Ask(tag, "to");

    /// <summary>The point of the parent's box that the node is attached to: (0, 0) is its bottom left.</summary>
    public Vector2 AttachedTo => To ?? new(0.5f);

    public Flow Flow { get; } = tag.Choice<Flow>("flow");

    /// <summary>Distance between two children.</summary>
    public float Gap { get; } = tag.Number("gap", 8);

    /// <summary>Padding around the children: X at the left and right, Y at the top and bottom.</summary>
    public Vector2 Pad { get; } = tag.Pair("pad", 'x', loneIsBoth: true) ?? default;

    /// <summary>Alignment of a row's or column's children if there is more room than they need.</summary>
    public Vector2 Alignment { get; } = Corners.Ask(tag, "stand") ?? new(0.5f);

    public bool IsPlaced => At is not null || To is not null;
}
