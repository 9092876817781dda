using System.Numerics;
using Dorvane.Engine.Input;

namespace Dorvane.Engine.Widgets;

/// <summary>Lets a finger pull the gauge or scroll bar beside it.</summary>
public sealed class Slider : TouchArea
{
    public Slider() => TakesDrags = true;

    /// <summary>The player moved it.</summary>
    public event Action<float>? Changed;

    public float Value
    {
        get => Line.Value;
        set => Line.Value = value;
    }

    private ISliding Line => Node.Need<ISliding>();

    protected internal override void Press(bool down)
    {
        if (down)
            Pull();
        base.Press(down);
    }

    protected internal override void Drag(Vector2 by)
    {
        Pull();
        base.Drag(by);
    }

    protected override void Copied()
    {
        base.Copied();
        Changed = null;
    }

    private void Pull()
    {
        var value = Line.ValueAt(Pointer);
        if (value == Value)
            return;
        Value = value;
        Changed?.Invoke(value);
    }
}
