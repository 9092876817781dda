using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>Shows the children of its node one at a time, each for the given seconds, in an endless loop.</summary>
public sealed class LineShow(float seconds) : Behaviour
{
    private int m_Index;
    private float m_Passed;

    protected override void Start() => Show(0);

    protected override void Update(float passed)
    {
        m_Passed += passed;
        if (m_Passed < seconds || Node.Children.Count == 0)
            return;
        m_Passed = 0;
        Show((m_Index + 1) % Node.Children.Count);
    }

    private void Show(int index)
    {
        m_Index = index;
        for (var i = 0; i < Node.Children.Count; i++)
            Node.Children[i].Shown = i == index;
    }
}
