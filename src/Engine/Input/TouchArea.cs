using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Input;

/// <summary>Takes the touches that fall on its node. The topmost in drawing order gets them, and nothing else filters them.</summary>
public sealed class TouchArea : Component
{
    /// <summary>A finger went down here, or this finger let go.</summary>
    public event Action<bool>? Pressed;

    /// <summary>Went down and up here, without becoming a drag.</summary>
    public event Action? Clicked;

    /// <summary>By how many window units the finger moved since the last time.</summary>
    public event Action<Vector2>? Dragged;

    public event Action<float>? Wheeled;

    /// <summary>The mouse came or went.</summary>
    public event Action<bool>? Hovered;

    /// <summary>Off, touches go to what lies below.</summary>
    public bool IsOn { get; set; } = true;

    /// <summary>A finger that moves on something inside this area belongs to this area from then on: lists scroll under their buttons.</summary>
    public bool TakesDrags { get; set; }

    /// <summary>In the node's own units; null for the box of the widget beside it.</summary>
    public Box? Box { get; set; }

    internal bool Covers(Vector2 point) =>
        (Box ?? Node.Get<Widget>()?.Box) is { } box && Matrix3x2.Invert(WindowTree.Space(Node), out var back) && box.Contains(Vector2.Transform(point, back));

    internal void Press(bool down) => Pressed?.Invoke(down);

    internal void Click() => Clicked?.Invoke();

    internal void Drag(Vector2 by) => Dragged?.Invoke(by);

    internal void Hover(bool over) => Hovered?.Invoke(over);

    internal bool Wheel(float by)
    {
        Wheeled?.Invoke(by);
        return Wheeled is not null;
    }

    internal bool Wheels => Wheeled is not null;

    protected override void Copied() => (Pressed, Clicked, Dragged, Wheeled, Hovered) = (null, null, null, null, null);
}
