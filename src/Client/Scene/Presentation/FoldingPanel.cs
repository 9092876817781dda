using System.Numerics;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>A panel that unfolds from a side button. Its owner decides when it opens or closes by itself.</summary>
public sealed class FoldingPanel
{
    private const float OpenSeconds = 10;
    private const float FoldSeconds = 0.2f;
    private const float FreshSeconds = 0.4f;

    private static readonly Vector3 m_Folded = new(0, 1, 1);

    [At("Panel")] private readonly PushButton m_Panel = null!;
    [At("Panel/Glow")] private readonly Node m_Glow = null!;
    [At("Panel/Label")] private readonly Label m_Label = null!;
    private readonly Node m_Root;
    private readonly Node m_Mark;
    private Routine? m_AgeRoutine;

    /// <param name="button">The side button from which the panel unfolds.</param>
    public FoldingPanel(Node root, Node button)
    {
        m_Root = root;
        m_Mark = button.At("Ready");
        Lookup.Bind(this, root);
    }

    public PushButton Panel => m_Panel;

    public Label Label => m_Label;

    public bool IsOpen { get; private set; }

    /// <summary>Whether the panel has something to take; panel and button then glow.</summary>
    public bool IsReady
    {
        get;
        set
        {
            m_Glow.Shown = value;
            m_Mark.Shown = value;
            field = value;
        }
    }

    /// <summary>
    /// Set and read by the owner, to decide whether the panel opens by itself: true once the player has seen the
    /// current offer or, for the lottery, used the side button.
    /// </summary>
    public bool HasPopped { get; set; }

    /// <summary>
    /// True just after the panel has opened or closed. A tap may then have been meant for the sea, or for what the
    /// panel showed before.
    /// </summary>
    public bool IsFresh { get; private set; }

    /// <summary>True once the panel has been open for so long that it may close by itself.</summary>
    public bool IsOld { get; private set; }

    /// <summary>Opens the panel if it is closed, and closes it if it is open.</summary>
    public void Toggle()
    {
        IsOpen = !IsOpen;
        m_AgeRoutine?.Stop();
        m_AgeRoutine = m_Root.Stage!.Schedule.Run(m_Root, FollowAge());

        if (IsOpen)
            m_Root.Shown = true;

        // A panel that folds is hidden when the motion ends.
        var style = new MotionStyle(Ease.Out, Done: () => m_Root.Shown = IsOpen);
        Vector3? from = IsOpen ? m_Folded : null; // null: from the current size
        var to = IsOpen ? Vector3.One : m_Folded;
        m_Root.Stage!.Motions.Scale(m_Root, from, to, FoldSeconds, style);
    }

    /// <summary>Closes the panel if it is open.</summary>
    public void Fold()
    {
        if (IsOpen)
            Toggle();
    }

    /// <summary>Unfolds the panel again, even if it is open, to show something new.</summary>
    public void Renew()
    {
        IsOpen = false;
        Toggle();
    }

    /// <summary>Sets <see cref="IsFresh"/> and <see cref="IsOld"/> as time passes.</summary>
    private IEnumerable<Wait> FollowAge()
    {
        IsFresh = true;
        IsOld = false;
        yield return Wait.Seconds(FreshSeconds);
        IsFresh = false;
        yield return Wait.Seconds(OpenSeconds - FreshSeconds);
        IsOld = IsOpen;
    }
}
