using Dorvane.Engine.Drawing;

namespace Dorvane.Engine.Scene;

/// <summary>A component that can be seen.</summary>
public abstract class Visual : Component
{
    /// <summary>Only draws: the canvas already places things in the node's own units.</summary>
    protected internal abstract void Draw(ICanvas canvas);
}
