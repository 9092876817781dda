using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;

namespace Dorvane.Engine.Widgets;

/// <summary>
/// A bar that shows a value from 0 to 1. With a knob, it is the visible part of a <see cref="Slider"/>.
/// </summary>
public sealed class Gauge : Widget, ISliding
{
    private const float Edge = 3;
    private const float ThicknessUnderKnob = 0.5f;

    public float Value { get; set; }

    public string Look { get; set; } = "gauge-green";

    /// <summary>Name of the knob's picture; empty for no knob.</summary>
    public string Knob { get; set; } = "";

    public float ValueAt(Vector2 point)
    {
        var (track, _) = Parts();
        var reach = Knob.Length > 0 ? Size.Y / 2 : 0;
        return Math.Clamp((point.X - track.Left - reach) / (track.Width - 2 * reach), 0, 1);
    }

    protected internal override void Draw(ICanvas canvas)
    {
        var (track, inner) = Parts();
        var value = Math.Clamp(Value, 0, 1);
        PictureBox.Draw(canvas, this, "gauge", track);

        // A bar shorter than its rounded ends is cut off, not compressed.
        var reach = Knob.Length > 0 ? Size.Y / 2 : 0;
        var length = value * (inner.Width - 2 * reach) + reach;
        var shown = Math.Max(length, inner.Height);
        if (value > 0)
            PictureBox.Draw(canvas, this, Look, inner with { Right = inner.Left + shown }, length / shown);
        if (Knob.Length > 0)
            PictureBox.Draw(
                canvas,
                this,
                Knob,
                Box.Around(new(inner.Left + length, track.Centre.Y), new(Size.Y), new(0.5f))
            );
    }

    private (Box Track, Box Inner) Parts()
    {
        var box = Box;
        var track =
            Knob.Length > 0 ? Box.Around(box.Centre, new(box.Width, box.Height * ThicknessUnderKnob), new(0.5f)) : box;
        return (track, track.Grow(-Edge));
    }
}
