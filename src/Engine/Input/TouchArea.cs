using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Input;

/// <summary>Takes the touches that fall on its node. The topmost in drawing order gets them, and nothing else filters them.</summary>
public class TouchArea : Component
{
    private Action? m_Action;

    /// <summary>A finger went down here, or this finger let go.</summary>
    public event Action<bool>? Pressed;

    /// <summary>Went down and up here, without becoming a drag.</summary>
    public event Action? Clicked;

    /// <summary>By how many window units the finger moved since the last time.</summary>
    public event Action<Vector2>? Dragged;

    /// <summary>The mouse came or went.</summary>
    public event Action<bool>? Hovered;

    /// <summary>Off, touches go to what lies below.</summary>
    public bool IsOn { get; set; } = true;

    /// <summary>A finger that moves on something inside this area belongs to this area from then on: lists scroll under their buttons.</summary>
    public bool TakesDrags { get; set; }

    /// <summary>
    /// Whether every press counts here, as in a game of skill. By default, a quick second press at the same point is ignored if the first one met another area:
    /// the player double-clicked something that is gone now.
    /// </summary>
    public bool TakesEveryPress { get; set; }

    /// <summary>In the node's own units; null for the box of the widget beside it.</summary>
    public Box? Box { get; set; }

    /// <summary>
    /// What a click does from now on, in place of what this said before: for rows, which are filled again and again. Handlers of <see cref="Clicked"/> add up.
    /// </summary>
    public void OnClick(Action action) => m_Action = action;

    /// <summary>Does what a finger's click does. Keys may do the same.</summary>
    public virtual void Click()
    {
        Clicked?.Invoke();
        m_Action?.Invoke();
    }

    internal virtual bool Covers(Vector2 point) =>
        (Box ?? Node.Get<Widget>()?.Box) is { } box && Matrix3x2.Invert(WindowTree.Space(Node), out var back) && box.Contains(Vector2.Transform(point, back));

    /// <summary>Whether the wheel means anything here.</summary>
    protected internal virtual bool Wheels => false;

    /// <summary>The mouse or last finger, in the node's own units.</summary>
    protected Vector2 Pointer =>
        Node.Stage is { } stage && Matrix3x2.Invert(WindowTree.Space(Node), out var back) ? Vector2.Transform(stage.Touches.Pointer, back) : default;

    protected internal virtual void Press(bool down) => Pressed?.Invoke(down);

    protected internal virtual void Drag(Vector2 by) => Dragged?.Invoke(by);

    protected internal virtual void Hover(bool over) => Hovered?.Invoke(over);

    protected internal virtual void Wheel(float by)
    {
    }

    protected override void Copied() => (m_Action, Pressed, Clicked, Dragged, Hovered) = (null, null, null, null, null);
}
