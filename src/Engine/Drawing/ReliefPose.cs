using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Dorvane.Engine.Drawing;

/// <summary>
/// A creature at one moment. The first <see cref="Vectors"/> vectors go to the shader as they lie here, and <see cref="Stand"/> goes before the
/// creature's place in the world. <see cref="Bend"/> is the formula; the shader repeats it line by line.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public struct ReliefPose
{
    /// <summary>Joints, the one that never moves included.</summary>
    public const int Joints = 8;

    public const int Vectors = 2 + Joints + Joints / 4;

    /// <summary>Phase, swing sideways, swing up, and how much the phase changes over the length.</summary>
    public Vector4 Wave;

    /// <summary>The neck's share of the swing, the wings' angle, the pulse, the curl.</summary>
    public Vector4 Shape;

    /// <summary>Each joint's turn as (cos, sin, shift right, shift up).</summary>
    public Eight<Vector4> Turns;

    /// <summary>Each joint's fold out of the plane, as its sine.</summary>
    public Eight<float> Folds;

    /// <summary>Where the whole body stands: nodding, rolling, lunging.</summary>
    public Matrix4x4 Stand;

    /// <summary>
    /// Moves a corner. The tilts say how much the surface now comes out of the plane along x and along y: that is how light sees the bend.
    /// </summary>
    public readonly Vector3 Bend(in ReliefCorner corner, out Vector2 tilt)
    {
        var p = corner.Place;
        var joint = (int)corner.Joint;
        var turn = Turns[joint];
        p = new(turn.X * p.X - turn.Y * p.Y + turn.Z, turn.Y * p.X + turn.X * p.Y + turn.W, p.Z + Folds[joint] * corner.Reach);

        // From the head (0) to the tail (1).
        var t = 0.5f - p.X;
        var phase = Wave.X - Wave.W * t;

        p.Y *= 1 - Shape.Z * MathF.Sin(phase) * (0.4f + t);
        p.X += Shape.Z * MathF.Sin(Wave.X) * (t - 0.5f) * 0.6f;

        var wing = Shape.Y * MathF.Sin(Wave.X - 4 * Math.Abs(p.Y));
        p.Z += Math.Abs(p.Y) * MathF.Sin(wing);
        p.Y *= MathF.Cos(wing);

        var swing = Shape.X + (1 - Shape.X) * t * t;
        tilt = new(Wave.Y * swing * Wave.W * MathF.Cos(phase), p.Y < 0 ? -wing : wing);
        p.Z += Wave.Y * swing * MathF.Sin(phase);
        p.X += 0.5f * tilt.X * tilt.X * t * t; // a bent body reaches less far
        p.Y += Wave.Z * swing * MathF.Sin(phase) + Shape.W * ((t - 0.5f) * (t - 0.5f) * 4 - 0.3f);
        return p;
    }

    [InlineArray(Joints)]
    public struct Eight<T>
    {
        private T m_First;
    }
}
