using System.Numerics;

namespace Dorvane.Engine.Drawing;

/// <summary>The clips that every creature has.</summary>
public enum ReliefClip : byte
{
    Swim,
    Death,
    Taunt,
    Attack,
}

/// <summary>How a creature moves. Lengths are shares of its own length, angles are degrees.</summary>
/// <param name="Beat">Beats a second.</param>
/// <param name="Sway">How far the tail swings sideways.</param>
/// <param name="Lift">How far it swings up and down.</param>
/// <param name="Waves">Waves along the whole body.</param>
/// <param name="Neck">Share of the swing that reaches the head.</param>
/// <param name="Wing">How far wings on both sides of the middle line beat out of the plane.</param>
/// <param name="Pulse">How much the body narrows and widens.</param>
/// <param name="Bob">How far all of it rises and sinks with each beat.</param>
public readonly record struct ReliefSwim(float Beat, float Sway, float Lift, float Waves, float Neck, float Wing, float Pulse, float Bob);

/// <summary>A part that turns about a point of its own.</summary>
/// <param name="Turn">Swing in the picture's plane.</param>
/// <param name="Fold">Swing out of it.</param>
/// <param name="Lag">How many beats it is late.</param>
/// <param name="Pace">Its own beats for each of the body's.</param>
/// <param name="Spin">Whole turns for each beat, for wheels.</param>
/// <param name="Open">How far a gesture opens it: jaws, claws, raised arms.</param>
public readonly record struct ReliefJoint(Vector2 At, float Turn, float Fold, float Lag, float Pace, float Spin, float Open);

/// <summary>What a clip adds to swimming. A taunt and an attack return to where they began, a death does not.</summary>
/// <param name="Nod">Raises the head.</param>
/// <param name="Rock">Rocks to and fro, so many <paramref name="Times"/>.</param>
/// <param name="Roll">Whole turns about the body's length.</param>
/// <param name="Spin">Whole turns in the picture's plane.</param>
/// <param name="Lunge">Moves ahead.</param>
/// <param name="Hop">Moves up.</param>
/// <param name="Curl">Bends head and tail up.</param>
/// <param name="Swell">Grows; -1 shrinks to nothing.</param>
/// <param name="Open">Share of the joints' opening.</param>
/// <param name="Haste">Extra beats; a whole number, so that swimming goes on without a jump.</param>
public readonly record struct ReliefGesture(
    float Seconds, float Nod, float Rock, float Times, float Roll, float Spin, float Lunge, float Hop, float Curl, float Swell, float Open, float Haste);

/// <summary>All motions of one kind.</summary>
public sealed record ReliefMotion(ReliefSwim Swim, ReliefJoint[] Joints, ReliefGesture Taunt, ReliefGesture Attack, ReliefGesture Death)
{
    private const float Radian = MathF.PI / 180;

    /// <summary>How long a clip lasts; swimming repeats after it.</summary>
    public float Seconds(ReliefClip clip) => clip == ReliefClip.Swim ? 1 / Swim.Beat : Of(clip).Seconds;

    /// <param name="swimming">Seconds that it swims, also during other clips.</param>
    /// <param name="seconds">Seconds since the clip began.</param>
    public ReliefPose At(float swimming, ReliefClip clip = ReliefClip.Swim, float seconds = 0)
    {
        var gesture = Of(clip);
        var way = gesture.Seconds > 0 ? Math.Clamp(seconds / gesture.Seconds, 0, 1) : 0;
        var ease = way * way * (3 - 2 * way);
        var power = clip switch
        {
            ReliefClip.Taunt => MathF.Sin(MathF.PI * ease),
            ReliefClip.Attack => Thrust(way),
            _ => way * way * way,
        };
        var rock = gesture.Rock * MathF.Sin(MathF.Tau * gesture.Times * way) * MathF.Sin(MathF.PI * way);
        var beats = swimming * Swim.Beat + gesture.Haste * ease;
        var phase = MathF.Tau * (beats - MathF.Floor(beats));

        var pose = new ReliefPose
        {
            Wave = new(phase, Swim.Sway, Swim.Lift, MathF.Tau * Swim.Waves),
            Shape = new(Swim.Neck, Swim.Wing * Radian, Swim.Pulse, gesture.Curl * power),
            Stand = Matrix4x4.CreateScale(1 + gesture.Swell * power)
                * Matrix4x4.CreateRotationX(MathF.Tau * gesture.Roll * ease)
                * Matrix4x4.CreateRotationZ((gesture.Nod * power + rock) * Radian + MathF.Tau * gesture.Spin * ease)
                * Matrix4x4.CreateTranslation(gesture.Lunge * power, gesture.Hop * power + Swim.Bob * MathF.Sin(phase), 0),
        };
        pose.Turns[0] = new(1, 0, 0, 0);
        for (var i = 0; i < Joints.Length; i++)
        {
            var joint = Joints[i];
            var swing = MathF.Sin(MathF.Tau * (beats * joint.Pace - joint.Lag));
            var turn = (joint.Turn * swing + joint.Open * gesture.Open * Math.Max(0, power)) * Radian + MathF.Tau * joint.Spin * beats;
            var (sin, cos) = MathF.SinCos(turn);
            var (fold, flat) = MathF.SinCos(joint.Fold * swing * Radian);
            (sin, cos) = (sin * flat, cos * flat);
            pose.Turns[i + 1] = new(cos, sin, joint.At.X - cos * joint.At.X + sin * joint.At.Y, joint.At.Y - sin * joint.At.X - cos * joint.At.Y);
            pose.Folds[i + 1] = fold;
        }
        return pose;
    }

    private ReliefGesture Of(ReliefClip clip) => clip switch
    {
        ReliefClip.Death => Death,
        ReliefClip.Taunt => Taunt,
        ReliefClip.Attack => Attack,
        _ => default,
    };

    /// <summary>Draws back a little, shoots forward, returns.</summary>
    private static float Thrust(float way) => way switch
    {
        < 0.25f => -0.25f * MathF.Sin(MathF.PI / 2 * way / 0.25f),
        < 0.45f => -0.25f + 1.25f * MathF.Sin(MathF.PI / 2 * (way - 0.25f) / 0.2f),
        _ => (1 + MathF.Cos(MathF.PI * (way - 0.45f) / 0.55f)) / 2,
    };
}
