using System.Numerics;
using Dorvane.Engine.Drawing;

namespace Dorvane.Engine.Scene;

/// <summary>
/// Creatures of the depth in a window: a world of its own, which a camera like that of the great scene sees, as high as the widget beside it. Move the world
/// to look at it from elsewhere. Places of the picture are in the node's own units.
/// </summary>
public sealed class Vista : Visual
{
    private Node? m_World;
    private Action<ICanvas>? m_Draw;

    public Node World
    {
        get
        {
            if (m_World is null)
            {
                m_World = new("Vista");
                m_World.Enter(Node.Stage);
            }
            return m_World;
        }
    }

    private Box Box => Node.Need<Widget>().Box;

    /// <summary>Units of the picture for one of the whole screen's.</summary>
    private float Scale => Box.Height / Stage.Height;

    /// <summary>Where a place of the world is seen.</summary>
    public Vector2 ToPicture(Vector3 place) => Box.Centre + Lens.ToScreen(place) * Scale;

    protected internal override void Draw(ICanvas canvas) => canvas.Scene(Box, m_Draw ??= canvas => Stage.DrawWorld(World, canvas));

    protected internal override void Dropped() => m_World?.Drop();

    protected override void Copied() => (m_World, m_Draw) = (null, null);
}
