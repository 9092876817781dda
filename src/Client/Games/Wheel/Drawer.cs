using System.Numerics;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Games.Wheel;

/// <summary>
/// Slides a node into view and out of it. The node's position in the layout is the open one. A drawer starts closed.
/// </summary>
public sealed class Drawer
{
    private const float Seconds = 0.35f;

    private readonly Node m_Node;
    private readonly Vector3 m_Open;
    private readonly Vector3 m_Closed;

    /// <param name="closedOffset">Where the node is when it is closed, measured from its open position.</param>
    public Drawer(Node node, Vector2 closedOffset)
    {
        m_Node = node;
        m_Open = node.Place;
        m_Closed = m_Open + new Vector3(closedOffset, 0);
        node.Place = m_Closed;
        node.Shown = false;
        Speakers.Instance.Join(Speaker.Win, node);
    }

    public bool IsOpen
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            m_Node.Shown = true;
            var end = value ? m_Open : m_Closed;
            var ease = value ? Ease.Spring : Ease.In;
            m_Node.Stage!.Motions.Place(m_Node, null, end, Seconds, new(ease, Done: HideIfClosed));
        }
    }

    private void HideIfClosed() => m_Node.Shown = IsOpen;
}
