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

    /// <summary>
    /// The wave along the body: its phase, the swing sideways, the swing up, and how much the phase changes from head
    /// to tail.
    /// </summary>
    public Vector4 Wave;

    /// <summary>The fraction of the swing that reaches the head, the wings' angle, the pulse, and the curl.</summary>
    public Vector4 Shape;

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
        var p = TurnWithJoint(corner);

        // The position along the body. x is 0.5 at the head and -0.5 at the tail, toTail is 0 at the head and 1 at the
        // tail, and fromMiddle is 0 in the middle.
        var toTail = 0.5f - p.X;
        var fromMiddle = toTail - 0.5f;

        // The phase of the wave at the head, and here.
        var headPhase = Wave.X;
        var phaseToTail = Wave.W;
        var phase = headPhase - phaseToTail * toTail;

        // The pulse: narrows the body, and lengthens it.
        var pulse = Shape.Z;
        p.Y *= 1 - pulse * MathF.Sin(phase) * (0.4f + toTail);
        p.X += pulse * MathF.Sin(headPhase) * fromMiddle * 0.6f;

        // The wings: turns both sides about the middle line.
        var wing = Shape.Y * MathF.Sin(headPhase - 4 * Math.Abs(p.Y));
        p.Z += Math.Abs(p.Y) * MathF.Sin(wing);
        p.Y *= MathF.Cos(wing);

        // The wave: swings the body sideways and up, most at the tail. A bent body is shorter.
        var sway = Wave.Y;
        var lift = Wave.Z;
        var neck = Shape.X;
        var swing = neck + (1 - neck) * toTail * toTail;
        var slope = sway * swing * phaseToTail * MathF.Cos(phase);
        var rise = lift * swing * MathF.Sin(phase);
        p.Z += sway * swing * MathF.Sin(phase);
        p.X += 0.5f * slope * slope * toTail * toTail;
        tilt = new(slope, p.Y < 0 ? -wing : wing);

        // The curl: bends head and tail up.
        var curl = Shape.W * (fromMiddle * fromMiddle * 4 - 0.3f);
        p.Y += rise + curl;
        return p;
    }

    /// <summary>Returns where a corner's joint turns and folds it, before the whole body is bent.</summary>
    private readonly Vector3 TurnWithJoint(in ReliefCorner corner)
    {
        var place = corner.Place;
        var joint = (int)corner.Joint;
        // X is the cosine, Y the sine, Z the shift to the right and W the shift up.
        var turn = Turns[joint];
        return new(
            turn.X * place.X - turn.Y * place.Y + turn.Z,
            turn.Y * place.X + turn.X * place.Y + turn.W,
            place.Z + Folds[joint] * corner.Reach
        );
    }

    [InlineArray(Joints)]
    public struct Eight<T>
    {
        private T m_First;
    }
}
