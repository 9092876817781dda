using System.Numerics;
using Dorvane.Engine.Input;

namespace Dorvane.Engine.Widgets;

/// <summary>Lets the player drag the <see cref="Gauge"/> or <see cref="ScrollBar"/> on the same node.</summary>
public sealed class Slider : TouchArea
{
    public Slider() => TakesDrags = true;

    /// <summary>
    /// Raised with the new value when the player moves the slider, not when code sets <see cref="Value"/>.
    /// </summary>
    public event Action<float>? Changed;

    public float Value
    {
        get => Bar.Value;
        set => Bar.Value = value;
    }

    private ISliding Bar => Node.Need<ISliding>();

    protected internal override void Press(bool down)
    {
        if (down)
            MoveToPointer();
        base.Press(down);
    }

    protected internal override void Drag(Vector2 by)
    {
        MoveToPointer();
        base.Drag(by);
    }

    protected override void Copied()
    {
        base.Copied();
        Changed = null;
    }

    private void MoveToPointer()
    {
        var value = Bar.ValueAt(Pointer);
        if (value == Value)
            return;
        Value = value;
        Changed?.Invoke(value);
    }
}
