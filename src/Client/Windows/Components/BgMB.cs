using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>
/// A background that moves to the left endlessly. It consists of two child nodes, "bg1" and "bg2", each as wide as the
/// widget on this node. When one has left the widget, it is placed to the right of the other.
/// </summary>
public sealed class BgMB(float unitsPerSecond) : Behaviour
{
    private Node m_Left = null!;
    private Node m_Right = null!;
    private float m_Width;

    protected override void Start()
    {
        m_Left = Node.Find("bg1")!;
        m_Right = Node.Find("bg2")!;
        m_Width = Node.Need<Widget>().Size.X;
        Put(0);
    }

    protected override void Update(float seconds)
    {
        var x = m_Left.Place.X - unitsPerSecond * seconds;
        if (x <= -m_Width)
        {
            (m_Left, m_Right) = (m_Right, m_Left);
            x += m_Width;
        }
        Put(x);
    }

    private void Put(float x)
    {
        m_Left.Place = m_Left.Place with { X = x };
        m_Right.Place = m_Right.Place with { X = x + m_Width };
    }
}
