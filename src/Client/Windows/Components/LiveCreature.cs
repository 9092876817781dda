using System.Globalization;
using System.Numerics;
using Dorvane.Client.Resources;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>
/// An animated sea creature in a window, as long as the widget on the same node is wide. It is drawn over everything
/// that comes before it in the layout, and is neither faded nor clipped with the window.
/// </summary>
public sealed class LiveCreature(string name, float reach, float seconds) : Visual
{
    /// <summary>
    /// How long the creature takes to turn around, as a fraction of the time that it swims in one direction.
    /// </summary>
    private const float TurnShare = 0.12f;

    private const float Depth = 500;

    /// <summary>How far the creature rises and sinks while it swims, in stage units.</summary>
    private const float Bob = 7;

    /// <summary>How far the creature turns to both sides while it swims, in radians.</summary>
    private const float Lean = 0.28f;

    /// <summary>Offset of the animation, so that different creatures don't move their fins in step.</summary>
    private readonly int m_Start = byte.TryParse(name, out var kind) ? kind : name.Length;

    private Relief? m_Body;

    /// <summary>
    /// Reads the text of a layout, such as "16,120,9": the kind of fish or the name of another creature, how far it
    /// swims to each side, and the seconds there and back. With a distance of 0 it stays in its position and faces
    /// left.
    /// </summary>
    public static LiveCreature Read(string text)
    {
        var parts = text.Split(',');
        return new(
            parts[0],
            float.Parse(parts[1], CultureInfo.InvariantCulture),
            float.Parse(parts[2], CultureInfo.InvariantCulture)
        );
    }

    protected override Task Prepare(Stage stage) => FishResManager.Instance.Prepare(name);

    protected override void Draw(ICanvas canvas)
    {
        m_Body ??= FishResManager.Instance.GetGuest(name);
        if (m_Body is null)
            return;

        // The creature swims from side to side around its node. The phase grows by one full turn (Tau) each time it has
        // swum there and back; different creatures begin at different phases.
        var now = GlobalTimer.Instance.Ticks / 1000f;
        var phase = MathF.Tau * (now / seconds + m_Start * 0.37f);
        var heading = HeadingAt(phase);
        var position = Stage.PlaceOf(Node) + OffsetAt(phase);

        // The creature looks as long as the widget is wide.
        var widgetWidth = Node.Need<Widget>().Size.X;
        var length = ToWorldLength(widgetWidth);
        var pose = m_Body.Motion.At(now + m_Start);
        var placement =
            Matrix4x4.CreateScale(length)
            * Matrix4x4.CreateRotationY(heading)
            * Matrix4x4.CreateTranslation(Lens.ToWorld(position, Depth));

        canvas.Body(m_Body, pose.Stand * placement, pose, default);
    }

    /// <summary>
    /// Converts a length on the screen, in stage units, to world units at the creature's depth. Half the screen's
    /// height is <see cref="Stage.UnitsOfWorld"/> stage units, or Depth * <see cref="Lens.Slope"/> world units.
    /// </summary>
    private static float ToWorldLength(float stageUnits) => stageUnits * (Depth / Stage.UnitsOfWorld) * Lens.Slope;

    /// <summary>Returns the creature's distance from its node, to the right and upwards, in stage units.</summary>
    private Vector2 OffsetAt(float phase) => new(reach * MathF.Sin(phase), Bob * MathF.Sin(phase * 1.5f));

    /// <summary>Returns the direction that the creature faces, in radians: 0 is right, Pi is left.</summary>
    private float HeadingAt(float phase)
    {
        const float left = 1;
        var halfTurns = reach > 0 ? HalfTurnsAfter(phase / MathF.PI) : left;
        var lean = Lean * MathF.Sin(phase * 2);
        return halfTurns * MathF.PI + lean;
    }

    /// <summary>
    /// Returns how many half turns the creature has made: after an even number it faces right, after an odd one left.
    /// <paramref name="halfCycles"/> is the time in half cycles of the movement from side to side. In the middle of
    /// each, the creature is at one end of its path and turns around.
    /// </summary>
    private static float HalfTurnsAfter(float halfCycles)
    {
        var completed = MathF.Floor(halfCycles);
        var timeFromMiddle = halfCycles - completed - 0.5f;
        var progress = Math.Clamp(timeFromMiddle / TurnShare + 0.5f, 0, 1);
        // The turn begins and ends slowly.
        return completed + progress * progress * (3 - 2 * progress);
    }
}
