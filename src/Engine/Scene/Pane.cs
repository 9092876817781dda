using Dorvane.Engine.Drawing;

namespace Dorvane.Engine.Scene;

/// <summary>Draws its node and all below as one layer, over every pane of lower depth; among equals the later in the tree lies on top.</summary>
public sealed class Pane : Component
{
    public int Depth { get; set; }

    /// <summary>In the node's own units. What lies outside is neither drawn nor touched, in nested panes too.</summary>
    public Box? Clip { get; set; }
}
