using Dorvane.Engine.Drawing;

namespace Dorvane.Engine.Scene;

/// <summary>
/// Draws its node and everything below it as one layer, on top of all panes with a lower depth. If the depth is equal,
/// the later one in the tree is on top.
/// </summary>
public sealed class Pane : Component
{
    public int Depth { get; set; }

    /// <summary>
    /// A box in the node's own units; null for none. Nothing outside it is drawn or can be touched, not even in panes
    /// below this node.
    /// </summary>
    public Box? Clip { get; set; }
}
