using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Input;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Windows.ETutorialStep;

namespace Dorvane.Client.Windows;

/// <summary>
/// Shows one step of the tutorial: a text, and often a button that the player is to press. That button lies over the
/// real one, and a click on it is passed on.
/// </summary>
[Layout("HallRes/", "Tutorial")]
public sealed class Tutorial : BaseWnd
{
    /// <summary>
    /// Seconds that a step waits for its button to appear. After that, it is skipped: some halls don't have every
    /// button.
    /// </summary>
    private const float Patience = 2;

    private const float Margin = 6;

    private TutorialMask m_Mask = new();
    private ETutorialStep m_Step;
    private Node? m_Group;
    private Node? m_Button;
    private Node? m_Target;
    private float m_SecondsWithoutTarget;

    /// <summary>
    /// False: the window stays open when the player moves to another screen, since the tutorial leads him from one to
    /// the next.
    /// </summary>
    public override bool BelongsToPlace => false;

    /// <summary>True if the step can't be shown, because its part of the layout or its button is missing.</summary>
    public bool IsStuck
    {
        get
        {
            // In a closed window, nothing is missing. In an open one, the step has no part in the layout.
            if (m_Group is not { Gone: false })
                return m_BaseWndObject is not null;
            return m_SecondsWithoutTarget >= Patience;
        }
    }

    /// <summary>
    /// True if the step blocks the cannon's manual fire. Only UseLauncher, in which the player learns to shoot, and End
    /// don't.
    /// </summary>
    private bool HoldsFire => m_Step is not (UseLauncher or End);

    public void ShowTutorial(ETutorialStep step)
    {
        m_Step = step;
        OpenUI(OpenUIStyle.None);
    }

    /// <summary>Called in every frame.</summary>
    /// <param name="isHere">True if the player is on the screen that the step belongs to.</param>
    public void Update(float delta, bool isHere)
    {
        if (m_Group is null || m_Group.Gone)
            return;

        // Only a step with a button needs a target, and looks for it only on its own screen.
        var isTargetMissing = false;
        if (isHere && m_Button is not null)
            isTargetMissing = !TryHighlightTarget();
        var isShown = isHere && !isTargetMissing;
        m_Group.Shown = isShown;

        // A hidden step doesn't block the cannon.
        if (isShown && HoldsFire)
            WndManager.Instance.Push(m_BaseWndObject!);
        else
            WndManager.Instance.Pop(m_BaseWndObject);

        if (isTargetMissing)
            m_SecondsWithoutTarget += Utility.Seen(delta);
        else
            m_SecondsWithoutTarget = 0;
    }

    /// <summary>
    /// None: the window is open even while its step is hidden, and no message has to wait then. The step itself joins
    /// the <see cref="Speakers"/>.
    /// </summary>
    protected override Speaker Speaker => Speaker.None;

    protected override void InitAndBindEvent()
    {
        m_Group = m_BaseWndObject!.Find(m_Step.ToString());
        if (m_Group is not null)
            Speakers.Instance.Join(Speaker.Lesson, m_Group);
        m_Button = m_Group?.Find("Button");
        m_Target = null;
        m_SecondsWithoutTarget = 0;
        m_Mask = new();
        if (m_Button is not null)
        {
            var maskNode = m_Button.Parent!.At("Mask");
            maskNode.Add(m_Mask);
        }
        var buttons = m_Group?.All<PushButton>() ?? [];
        foreach (var button in buttons)
            button.Clicked += () => OnClick_Tutorial(button.Node.Name);
    }

    private void OnClick_Tutorial(string name)
    {
        LogMgr.Log("Click:" + name);
        if (name == "Skip")
        {
            TutorialManager.Instance.Skip();
            return;
        }
        // End the step before the real button is clicked, since that may take the player to another screen.
        var target = m_Target;
        TutorialManager.Instance.GoOn();
        target?.Get<TouchArea>()?.Click();
    }

    /// <summary>
    /// Moves the highlight to the real button, in every frame, since the button may still be moving. Returns false if
    /// it isn't visible.
    /// </summary>
    private bool TryHighlightTarget()
    {
        if (m_Target is not { Visible: true })
            m_Target = FindButton();
        if (m_Target?.Get<Widget>() is not { } widget)
            return false;

        var bottomLeft = PlaceOf(widget, widget.Box.Left, widget.Box.Bottom);
        var topRight = PlaceOf(widget, widget.Box.Right, widget.Box.Top);
        m_Mask.Hole = new Box(bottomLeft.X, bottomLeft.Y, topRight.X, topRight.Y).Grow(Margin);
        // The tutorial's own button covers the real one and receives the click.
        m_Button!.Place = new(m_Mask.Hole.Centre, 0);
        m_Button.Need<Widget>().Size = m_Mask.Hole.Size;
        return true;
    }

    /// <summary>Returns the visible button that this step is about; null if there is none.</summary>
    private Node? FindButton()
    {
        var marks = SceneObjMgr.Instance.m_UIPanelTransform.All<TutorialStep>();
        return marks.FirstOrDefault(mark => mark.Step == m_Step && mark.Node.Visible)?.Node;
    }

    private static Vector2 PlaceOf(Widget widget, float x, float y) =>
        Vector3.Transform(new(x, y, 0), widget.Node.World).AsVector2() * Stage.UnitsOfWorld;
}
