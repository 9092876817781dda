using System.Numerics;
using Dorvane.Engine.Drawing;

namespace Dorvane.Engine.Scene;

/// <summary>A flat, rectangular component of a window.</summary>
public abstract class Widget : Visual
{
    public virtual Vector2 Size { get; set; }

    /// <summary>
    /// The point of the widget that is at its node's position: (0, 0) is its bottom left corner, (1, 1) its top right
    /// one.
    /// </summary>
    public Vector2 Pivot { get; set; } = new(0.5f);

    public Colour Colour { get; set; } = Colour.White;

    /// <summary>The widget's rectangle in its node's own units.</summary>
    public Box Box => Box.Around(default, Size, Pivot);

    /// <summary>The widget's bounding box in window units.</summary>
    public Box BoxOnScreen => Box.Through(WindowTree.Space(Node));
}
