using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Input;

/// <summary>
/// Receives the touches on its node. If several areas are at the same point, the one drawn on top gets the touch.
/// </summary>
public class TouchArea : Component
{
    private Action? m_Action;

    /// <summary>
    /// True when a finger goes down on this area; false when it is released, or starts to drag an area around this one.
    /// </summary>
    public event Action<bool>? Pressed;

    /// <summary>
    /// A finger went down and up on this area, without dragging a list or slider around it. Also raised by
    /// <see cref="Click"/>.
    /// </summary>
    public event Action? Clicked;

    /// <summary>A finger drags this area: the distance since the last event, in window units.</summary>
    public event Action<Vector2>? Dragged;

    /// <summary>True when the mouse moves onto this area, false when it leaves.</summary>
    public event Action<bool>? Hovered;

    /// <summary>If false, touches go to what is below this area.</summary>
    public bool IsOn { get; set; } = true;

    /// <summary>
    /// Whether this area takes over a finger that went down on something inside it and then moves: so a list scrolls
    /// when a button in it is dragged.
    /// </summary>
    public bool TakesDrags { get; set; }

    /// <summary>
    /// Whether every press counts here, as in a game of skill. By default, a quick second press at the same point is
    /// ignored if the first one met another area: the player double-clicked something that is gone now.
    /// </summary>
    public bool TakesEveryPress { get; set; }

    /// <summary>The area's box in the node's own units; null to use the box of the widget on the same node.</summary>
    public Box? Box { get; set; }

    /// <summary>
    /// Sets what a click does, replacing the action of the previous call. Meant for rows, which are filled repeatedly;
    /// handlers of <see cref="Clicked"/> would add up.
    /// </summary>
    public void OnClick(Action action) => m_Action = action;

    /// <summary>Performs a click, as a finger does. Also called for keys.</summary>
    public virtual void Click()
    {
        Clicked?.Invoke();
        m_Action?.Invoke();
    }

    internal virtual bool Covers(Vector2 point)
    {
        if ((Box ?? Node.Get<Widget>()?.Box) is not { } box)
            return false;
        // A node that is shrunk to nothing has no inverse and covers no point.
        if (!Matrix3x2.Invert(WindowTree.Space(Node), out var toNode))
            return false;
        return box.Contains(Vector2.Transform(point, toNode));
    }

    /// <summary>Whether this area uses the mouse wheel. If not, an area below or around it gets the wheel.</summary>
    protected internal virtual bool UsesWheel => false;

    /// <summary>Position of the mouse or the last finger, in the node's own units.</summary>
    protected Vector2 Pointer =>
        Node.Stage is { } stage && Matrix3x2.Invert(WindowTree.Space(Node), out var toNode)
            ? Vector2.Transform(stage.Touches.Pointer, toNode)
            : default;

    protected internal virtual void Press(bool down) => Pressed?.Invoke(down);

    protected internal virtual void Drag(Vector2 by) => Dragged?.Invoke(by);

    protected internal virtual void Hover(bool over) => Hovered?.Invoke(over);

    protected internal virtual void Wheel(float by) { }

    protected override void Copied()
    {
        m_Action = null;
        Pressed = null;
        Clicked = null;
        Dragged = null;
        Hovered = null;
    }
}
