using System.Numerics;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>A panel that unfolds out of a side button, by itself when there is something to take, and folds again after a while.</summary>
public sealed class FoldingPanel
{
    private const float OpenSeconds = 10, FoldSeconds = 0.2f;

    private static readonly Vector3 m_Folded = new(0, 1, 1);

    [At("Panel")] private readonly PushButton m_Panel = null!;
    [At("Panel/Glow")] private readonly Node m_Glow = null!;
    [At("Panel/Label")] private readonly Label m_Label = null!;
    private readonly Node m_Root, m_Mark;
    private float m_Elapsed;
    private bool m_HasPopped;

    /// <param name="button">The side button that it belongs to.</param>
    public FoldingPanel(Node root, Node button)
    {
        (m_Root, m_Mark) = (root, button.At("Ready"));
        Lookup.Bind(this, root);
    }

    public PushButton Panel => m_Panel;

    public Label Label => m_Label;

    public bool IsOpen { get; private set; }

    /// <summary>There is something to take. Each time that becomes so, the panel shows it once.</summary>
    public bool IsReady
    {
        get;
        set
        {
            field = m_Mark.Shown = m_Glow.Shown = value;
            if (!value)
                m_HasPopped = false;
            else if (!IsOpen && !m_HasPopped)
                Turn();
        }
    }

    /// <summary>Unfolds, or folds.</summary>
    public void Turn()
    {
        IsOpen = !IsOpen;
        m_HasPopped |= IsOpen;
        m_Elapsed = OpenSeconds;
        m_Root.Shown |= IsOpen;
        m_Root.Stage!.Motions.Scale(m_Root, IsOpen ? m_Folded : null, IsOpen ? Vector3.One : m_Folded, FoldSeconds, new(Ease.Out, Done: () => m_Root.Shown = IsOpen));
    }

    /// <summary>The player looks elsewhere.</summary>
    public void Fold()
    {
        if (IsOpen)
            Turn();
    }

    /// <param name="staysReady">It waits until the player has taken what there is.</param>
    public void Update(float delta, bool staysReady)
    {
        if (IsOpen && (m_Elapsed -= delta) <= 0 && !(staysReady && IsReady))
            Turn();
    }
}
