using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Dorvane.Engine.Drawing;

/// <summary>
/// A creature's pose at one moment. The first <see cref="Vectors"/> vectors are sent to the shader in this memory
/// layout. The shader repeats the formula of <see cref="Bend"/>: change both together.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public struct ReliefPose
{
    /// <summary>Number of joints, including joint 0, which never moves.</summary>
    public const int Joints = 8;

    public const int Vectors = 2 + Joints + Joints / 4;

    /// <summary>Phase of the wave along the body, at the head, in radians.</summary>
    public float HeadPhase;

    /// <summary>How far the wave swings the tail sideways.</summary>
    public float Sway;

    /// <summary>How far the wave swings the tail up and down.</summary>
    public float Lift;

    /// <summary>How far the phase at the tail is behind that at the head, in radians.</summary>
    public float PhaseToTail;

    /// <summary>Fraction of the tail's swing that reaches the head.</summary>
    public float Neck;

    /// <summary>The largest angle of the wings, in radians.</summary>
    public float Wing;

    /// <summary>How much the body narrows and widens with each beat.</summary>
    public float Pulse;

    /// <summary>How far head and tail bend up.</summary>
    public float Curl;

    /// <summary>The rotation of each joint in the picture's plane, as (cos, sin, shift right, shift up).</summary>
    public Eight<Vector4> Turns;

    /// <summary>The sine of the angle by which each joint folds out of the picture's plane.</summary>
    public Eight<float> Folds;

    /// <summary>
    /// Transformation of the whole body, for nodding, rolling and lunging. It is applied before the creature's world
    /// matrix.
    /// </summary>
    public Matrix4x4 Stand;

    /// <summary>Returns where the pose moves a corner of the mesh.</summary>
    /// <param name="tilt">The slope of the bent surface out of the picture's plane, along x and along y, for
    /// lighting.</param>
    public readonly Vector3 Bend(in ReliefCorner corner, out Vector2 tilt)
    {
        var place = TurnWithJoint(corner);

        // How far the corner is from the head: 0 at the head, where x is 0.5, and 1 at the tail, where x is -0.5.
        var toTail = 0.5f - place.X;
        AddPulse(ref place, toTail);
        var wingTilt = BeatWings(ref place);
        var slope = SwingSideways(ref place, toTail);
        tilt = new(slope, wingTilt);

        // Moves the body up last, since the wings turn about its middle line, where y is 0.
        place.Y += RiseAt(toTail) + CurlAt(toTail);
        return place;
    }

    /// <summary>Narrows and widens the body in a wave, and shortens and lengthens it with each beat.</summary>
    private readonly void AddPulse(ref Vector3 place, float toTail)
    {
        var fromMiddle = toTail - 0.5f;
        var squeeze = Pulse * MathF.Sin(PhaseAt(toTail)) * (0.4f + toTail);
        place.Y *= 1 - squeeze;
        place.X += Pulse * MathF.Sin(HeadPhase) * fromMiddle * 0.6f;
    }

    /// <summary>
    /// Turns the wings, which are the parts above and below the middle line, out of the picture's plane, both to the
    /// same side. Returns the slope along y.
    /// </summary>
    private readonly float BeatWings(ref Vector3 place)
    {
        var angle = Wing * MathF.Sin(HeadPhase - 4 * Math.Abs(place.Y));
        place.Z += Math.Abs(place.Y) * MathF.Sin(angle);
        place.Y *= MathF.Cos(angle);
        return place.Y < 0 ? -angle : angle;
    }

    /// <summary>Swings the body sideways in a wave. Returns the slope along x.</summary>
    private readonly float SwingSideways(ref Vector3 place, float toTail)
    {
        var swing = SwingAt(toTail);
        var phase = PhaseAt(toTail);
        var slope = Sway * swing * PhaseToTail * MathF.Cos(phase);
        place.Z += Sway * swing * MathF.Sin(phase);
        // A bent body is shorter.
        place.X += 0.5f * slope * slope * toTail * toTail;
        return slope;
    }

    /// <summary>How far the wave moves the body up at a distance from the head.</summary>
    private readonly float RiseAt(float toTail) => Lift * SwingAt(toTail) * MathF.Sin(PhaseAt(toTail));

    /// <summary>How far the curl moves the body up: most at the head and the tail, and down in the middle.</summary>
    private readonly float CurlAt(float toTail)
    {
        var fromMiddle = toTail - 0.5f;
        return Curl * (fromMiddle * fromMiddle * 4 - 0.3f);
    }

    /// <summary>The wave's phase at a distance from the head.</summary>
    private readonly float PhaseAt(float toTail) => HeadPhase - PhaseToTail * toTail;

    /// <summary>The fraction of the tail's swing that the body has at a distance from the head.</summary>
    private readonly float SwingAt(float toTail) => Neck + (1 - Neck) * toTail * toTail;

    /// <summary>Returns where a corner's joint turns and folds it, before the whole body is bent.</summary>
    private readonly Vector3 TurnWithJoint(in ReliefCorner corner)
    {
        var place = corner.Place;
        var joint = (int)corner.Joint;
        var turn = Turns[joint];
        var cos = turn.X;
        var sin = turn.Y;
        var shiftRight = turn.Z;
        var shiftUp = turn.W;
        return new(
            cos * place.X - sin * place.Y + shiftRight,
            sin * place.X + cos * place.Y + shiftUp,
            place.Z + Folds[joint] * corner.Reach
        );
    }

    [InlineArray(Joints)]
    public struct Eight<T>
    {
        private T m_First;
    }
}
