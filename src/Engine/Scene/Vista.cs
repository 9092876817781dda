using System.Numerics;
using Dorvane.Engine.Drawing;

namespace Dorvane.Engine.Scene;

/// <summary>
/// Shows creatures in a window. They are in a 3D world of their own, which is seen by a camera like that of the main
/// scene. The picture fills the box of the widget on the same node. To look at the world from elsewhere, move
/// <see cref="World"/>.
/// </summary>
public sealed class Vista : Visual
{
    private Node? m_World;

    /// <summary>Draws the world. Kept, so that no frame has to allocate it.</summary>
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

    /// <summary>The picture's size relative to the whole screen.</summary>
    private float Scale => Box.Height / Stage.Height;

    /// <summary>
    /// Returns where a point, relative to the camera, appears in the picture, in the node's own units.
    /// </summary>
    public Vector2 ToPicture(Vector3 place) => Box.Centre + Lens.ToScreen(place) * Scale;

    protected internal override void Draw(ICanvas canvas) =>
        canvas.Scene(Box, m_Draw ??= canvas => Stage.DrawWorld(World, canvas));

    protected internal override void Dropped() => m_World?.Drop();

    protected override void Copied()
    {
        m_World = null;
        m_Draw = null;
    }
}
