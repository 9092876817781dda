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

    /// <summary>Half the knob's width, by which its middle stays away from both ends; 0 without a knob.</summary>
    private float KnobRadius => Knob.Length > 0 ? Size.Y / 2 : 0;

    public float ValueAt(Vector2 point)
    {
        var (track, _) = Parts();
        var radius = KnobRadius;
        var distance = point.X - track.Left - radius;
        var length = track.Width - 2 * radius;
        return Math.Clamp(distance / length, 0, 1);
    }

    protected internal override void Draw(ICanvas canvas)
    {
        var (track, inner) = Parts();
        var value = Math.Clamp(Value, 0, 1);
        PictureBox.Draw(canvas, this, "gauge", track);

        // The bar ends under the knob's middle, which stays half a knob away from both ends of the track.
        var radius = KnobRadius;
        var length = value * (inner.Width - 2 * radius) + radius;
        if (value > 0)
        {
            // A bar shorter than its rounded ends is cut off, not compressed.
            var uncut = Math.Max(length, inner.Height);
            var bar = inner with { Right = inner.Left + uncut };
            var shownFraction = length / uncut;
            PictureBox.Draw(canvas, this, Look, bar, fill: shownFraction);
        }
        if (Knob.Length > 0)
        {
            var middle = new Vector2(inner.Left + length, track.Centre.Y);
            var knob = Box.Around(middle, new(Size.Y), pivot: new(0.5f));
            PictureBox.Draw(canvas, this, Knob, knob);
        }
    }

    private (Box Track, Box Inner) Parts()
    {
        var box = Box;
        if (Knob.Length == 0)
            return (box, box.Grow(-Edge));
        var size = new Vector2(box.Width, box.Height * ThicknessUnderKnob);
        var track = Box.Around(box.Centre, size, pivot: new(0.5f));
        return (track, track.Grow(-Edge));
    }
}
