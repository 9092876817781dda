using System.Numerics;

namespace Dorvane.Engine.Drawing;

/// <summary>The animations that every creature has.</summary>
public enum ReliefClip : byte
{
    Swim,
    Death,
    Taunt,
    Attack,
}

/// <summary>How a creature swims. Lengths are fractions of its own length, angles are in degrees.</summary>
/// <param name="Beat">Beats of the tail per second.</param>
/// <param name="Sway">How far the tail swings sideways.</param>
/// <param name="Lift">How far the tail swings up and down.</param>
/// <param name="Waves">Number of waves along the whole body.</param>
/// <param name="Neck">Fraction of the tail's swing that reaches the head.</param>
/// <param name="Wing">Angle by which the wings, on both sides of the middle line, beat out of the picture's
/// plane.</param>
/// <param name="Pulse">How much the body narrows and widens with each beat.</param>
/// <param name="Bob">How far the whole body rises and sinks with each beat.</param>
public readonly record struct ReliefSwim(
    float Beat,
    float Sway,
    float Lift,
    float Waves,
    float Neck,
    float Wing,
    float Pulse,
    float Bob
);

/// <summary>A joint: a part of the body that turns about a point of its own. Angles are in degrees.</summary>
/// <param name="Turn">Angle of its swing in the picture's plane.</param>
/// <param name="Fold">Angle of its swing out of the picture's plane.</param>
/// <param name="Lag">How far the joint's swing is behind the body's, as a fraction of one swing.</param>
/// <param name="Pace">Number of its swings for each beat of the body.</param>
/// <param name="Spin">Full rotations for each beat of the body, for wheels.</param>
/// <param name="Open">Angle by which a gesture opens it, for jaws, claws and raised arms.</param>
public readonly record struct ReliefJoint(
    Vector2 At,
    float Turn,
    float Fold,
    float Lag,
    float Pace = 1,
    float Spin = 0,
    float Open = 0
);

/// <summary>
/// The movement that a taunt, an attack or a death adds to swimming. Lengths are fractions of the creature's own
/// length, angles are in degrees. After a taunt or an attack the creature is back in its usual pose; after a death it
/// isn't.
/// </summary>
/// <param name="Nod">Angle by which the whole creature tilts, with its head up.</param>
/// <param name="Rock">Angle by which the creature rocks to and fro, <paramref name="Times"/> times.</param>
/// <param name="Roll">Full rotations about the body's long axis.</param>
/// <param name="Spin">Full rotations in the picture's plane.</param>
/// <param name="Lunge">How far the creature moves forward.</param>
/// <param name="Hop">How far the creature moves up.</param>
/// <param name="Curl">How far head and tail bend up.</param>
/// <param name="Swell">How much the creature grows: 1 doubles its size, -1 shrinks it to nothing.</param>
/// <param name="Open">How far the joints open, as a fraction of their own <see cref="ReliefJoint.Open"/>.</param>
/// <param name="Haste">Extra beats during the gesture: a whole number, so that swimming continues without a
/// jump.</param>
public readonly record struct ReliefGesture(
    float Seconds,
    float Nod,
    float Rock,
    float Times,
    float Roll,
    float Spin,
    float Lunge,
    float Hop,
    float Curl,
    float Swell,
    float Open,
    float Haste
);

/// <summary>All motions of one kind of creature.</summary>
public sealed record ReliefMotion(
    ReliefSwim Swim,
    ReliefJoint[] Joints,
    ReliefGesture Taunt,
    ReliefGesture Attack,
    ReliefGesture Death
)
{
    private const float Radian = MathF.PI / 180;

    /// <summary>Returns how long an animation lasts. For swimming this is one beat, after which it repeats.</summary>
    public float Seconds(ReliefClip clip) => clip == ReliefClip.Swim ? 1 / Swim.Beat : GestureOf(clip).Seconds;

    /// <summary>Returns the creature's pose at one moment.</summary>
    /// <param name="swimming">Seconds that the creature has been swimming, including those during other
    /// animations.</param>
    /// <param name="seconds">Seconds since <paramref name="clip"/> began.</param>
    public ReliefPose At(float swimming, ReliefClip clip = ReliefClip.Swim, float seconds = 0)
    {
        var gesture = GestureOf(clip);
        var progress = gesture.Seconds > 0 ? Math.Clamp(seconds / gesture.Seconds, 0, 1) : 0;
        var smoothProgress = Smooth(progress);

        // How strong the gesture is at this moment.
        var power = clip switch
        {
            ReliefClip.Taunt => MathF.Sin(MathF.PI * smoothProgress),
            // Below 0 at first: the creature draws back before it attacks.
            ReliefClip.Attack => Thrust(progress),
            // A death ends in full strength. For swimming, the progress is always 0.
            _ => progress * progress * progress,
        };

        // The number of beats so far, and the angle that the present one has reached.
        var beats = swimming * Swim.Beat + gesture.Haste * smoothProgress;
        var phase = MathF.Tau * (beats - MathF.Floor(beats));

        var bob = Swim.Bob * MathF.Sin(phase);
        var pose = new ReliefPose
        {
            HeadPhase = phase,
            Sway = Swim.Sway,
            Lift = Swim.Lift,
            PhaseToTail = MathF.Tau * Swim.Waves,
            Neck = Swim.Neck,
            Wing = Swim.Wing * Radian,
            Pulse = Swim.Pulse,
            Curl = gesture.Curl * power,
            Stand = StandOf(gesture, progress, power, bob),
        };
        TurnJoints(ref pose, beats, gesture.Open, Math.Max(0, power));
        return pose;
    }

    /// <summary>Returns how the whole body is scaled, turned and moved, see <see cref="ReliefPose.Stand"/>.</summary>
    /// <param name="progress">Progress of the gesture, 0 to 1.</param>
    /// <param name="power">Strength of the gesture at this moment.</param>
    /// <param name="bob">How far swimming lifts the body at this moment.</param>
    private static Matrix4x4 StandOf(in ReliefGesture gesture, float progress, float power, float bob)
    {
        // The rocking starts gently, is strongest halfway and ends gently.
        var rockPower = MathF.Sin(MathF.PI * progress);
        var rockSwing = MathF.Sin(MathF.Tau * gesture.Times * progress);
        var rock = gesture.Rock * rockSwing * rockPower;
        var tilt = (gesture.Nod * power + rock) * Radian;

        var smoothProgress = Smooth(progress);
        var roll = MathF.Tau * gesture.Roll * smoothProgress;
        var spin = MathF.Tau * gesture.Spin * smoothProgress;
        var rise = gesture.Hop * power + bob;
        return Matrix4x4.CreateScale(1 + gesture.Swell * power)
            * Matrix4x4.CreateRotationX(roll)
            * Matrix4x4.CreateRotationZ(tilt + spin)
            * Matrix4x4.CreateTranslation(gesture.Lunge * power, rise, 0);
    }

    /// <param name="open">How far the gesture opens the joints, as a fraction of their own
    /// <see cref="ReliefJoint.Open"/>.</param>
    /// <param name="power">Strength of the gesture at this moment, 0 to 1.</param>
    private void TurnJoints(ref ReliefPose pose, float beats, float open, float power)
    {
        // Turn 0 is for the corners that don't belong to a joint. They stay where they are.
        pose.Turns[0] = new(1, 0, 0, 0);
        for (var i = 0; i < Joints.Length; i++)
        {
            var joint = Joints[i];
            var swing = MathF.Sin(MathF.Tau * (beats * joint.Pace - joint.Lag));
            var degrees = joint.Turn * swing + joint.Open * open * power;
            var spin = MathF.Tau * joint.Spin * beats;
            var angle = degrees * Radian + spin;

            // A part that folds out of the picture's plane looks smaller in it.
            var (fold, scale) = MathF.SinCos(joint.Fold * swing * Radian);
            pose.Turns[i + 1] = TurnAbout(joint.At, angle, scale);
            pose.Folds[i + 1] = fold;
        }
    }

    /// <summary>
    /// Returns a rotation about a point, which also scales: the scaled cosine and sine of the angle, and the shift to
    /// the right and up that keeps the point where it is.
    /// </summary>
    private static Vector4 TurnAbout(Vector2 centre, float angle, float scale)
    {
        var (sin, cos) = MathF.SinCos(angle);
        sin *= scale;
        cos *= scale;
        var shiftRight = centre.X - cos * centre.X + sin * centre.Y;
        var shiftUp = centre.Y - sin * centre.X - cos * centre.Y;
        return new(cos, sin, shiftRight, shiftUp);
    }

    /// <summary>Makes a progress of 0 to 1 begin and end slowly.</summary>
    private static float Smooth(float progress) => progress * progress * (3 - 2 * progress);

    private ReliefGesture GestureOf(ReliefClip clip) =>
        clip switch
        {
            ReliefClip.Death => Death,
            ReliefClip.Taunt => Taunt,
            ReliefClip.Attack => Attack,
            // Swimming has no gesture: all values are 0.
            _ => default,
        };

    /// <summary>
    /// Returns the strength of an attack's movement, -0.25 to 1: the creature draws back a little, shoots forward and
    /// returns.
    /// </summary>
    private static float Thrust(float progress)
    {
        const float drawnBack = 0.25f;

        // How long each of the three movements takes, as fractions of the whole attack.
        const float backLength = 0.25f;
        const float forwardLength = 0.2f;
        const float forwardEnd = backLength + forwardLength;
        const float returnLength = 1 - forwardEnd;

        // Back, from 0 to -drawnBack.
        if (progress < backLength)
        {
            var backAngle = MathF.PI / 2 * progress / backLength;
            return -drawnBack * MathF.Sin(backAngle);
        }

        // Forward, from there to 1.
        if (progress < forwardEnd)
        {
            var forwardAngle = MathF.PI / 2 * (progress - backLength) / forwardLength;
            return -drawnBack + (1 + drawnBack) * MathF.Sin(forwardAngle);
        }

        // Returns from 1 to 0.
        var returnAngle = MathF.PI * (progress - forwardEnd) / returnLength;
        return (1 + MathF.Cos(returnAngle)) / 2;
    }
}
