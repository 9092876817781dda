using System.Numerics;
using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Layout;

internal enum Flow
{
    /// <summary>Each child in the middle, over the others.</summary>
    Free,
    Column,
    Row,

    /// <summary>The content of a scroll area, from its upper left corner on.</summary>
    Scroll,
}

/// <summary>A node of a layout that is being read, with what its element says about its place.</summary>
internal sealed class Draft(Tag tag, Node node)
{
    public Tag Tag { get; } = tag;

    public Node Node { get; } = node;

    public List<Draft> Children { get; } = [];

    /// <summary>What the element or its picture says; 0 where the parent decides.</summary>
    public Vector2 Size { get; set; } = tag.Pair("size", 'x') ?? default;

    /// <summary>What a row or column needs for its children.</summary>
    public Vector2 Need { get; set; }

    public Vector2 Least => Arrangement.Fill(Size, Need);

    /// <summary>From the parent's middle, or from the corner that To names.</summary>
    public Vector2? At { get; } = tag.Pair("at", ',');

    public Vector2? To { get; } = Corners.Ask(tag, "to");

    public Flow Flow { get; } = tag.Choice<Flow>("flow");

    /// <summary>Between two children.</summary>
    public float Gap { get; } = tag.Number("gap", 8);

    /// <summary>Around the children: sideways x up and down.</summary>
    public Vector2 Pad { get; } = tag.Pair("pad", 'x', loneIsBoth: true) ?? default;

    /// <summary>Where the children of a row or column stand if there is more room than they need.</summary>
    public Vector2 Stand { get; } = Corners.Ask(tag, "stand") ?? new(0.5f);

    public bool IsPlaced => At is not null || To is not null;
}
