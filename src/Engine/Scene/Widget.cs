using System.Numerics;
using Dorvane.Engine.Drawing;

namespace Dorvane.Engine.Scene;

/// <summary>Something flat in a window, with a size.</summary>
public abstract class Widget : Visual
{
    public virtual Vector2 Size { get; set; }

    /// <summary>Which point of the widget lies at its node's place: (0, 0) is its bottom left, (1, 1) its top right.</summary>
    public Vector2 Pivot { get; set; } = new(0.5f);

    public Colour Colour { get; set; } = Colour.White;

    /// <summary>In the node's own units.</summary>
    public Box Box => Box.Around(default, Size, Pivot);

    /// <summary>In window units.</summary>
    public Box BoxOnScreen => Box.Through(WindowTree.Space(Node));
}
