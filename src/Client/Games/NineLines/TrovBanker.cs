using System.Numerics;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Games.NineLines;

/// <summary>Animates the banker of the dice game, whose picture is seen through a frame.</summary>
public static class TrovBanker
{
    /// <param name="seconds">Time since the mood began.</param>
    public static void Pose(Node banker, BankerMood mood, float seconds)
    {
        // The banker leans forward (Reveals) or bows (Loses) within a quarter of a second. All movements are small
        // enough to keep the edges of his picture behind the frame.
        var progress = MathF.Min(1, seconds * 4);
        var pose = mood switch
        {
            BankerMood.Shakes => Shake(seconds),
            BankerMood.Reveals => LeanForward(progress),
            BankerMood.Wins => Jump(seconds),
            BankerMood.Loses => Bow(progress),
            _ => Breathe(seconds),
        };
        banker.Place = new(pose.X, pose.Y, 0);
        banker.Turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, pose.Angle);
        banker.Scale = new(pose.Width, pose.Height, 1);
    }

    private static BankerPose Shake(float seconds)
    {
        var swing = MathF.Sin(seconds * 31);
        var hop = MathF.Abs(MathF.Sin(seconds * 15.5f));
        return new(9 * swing, 5 * hop, Angle: 0.05f * swing);
    }

    private static BankerPose LeanForward(float progress)
    {
        var size = 1 + 0.1f * progress;
        return new(8 * progress, -6 * progress, Angle: -0.08f * progress, Width: size, Height: size);
    }

    private static BankerPose Jump(float seconds)
    {
        var swing = MathF.Sin(seconds * 8);
        var stretch = MathF.Sin(seconds * 16);
        return new(0, 10 * MathF.Abs(swing), Angle: 0.07f * swing, Height: 1 + 0.03f * stretch);
    }

    private static BankerPose Bow(float progress) =>
        new(-4 * progress, -12 * progress, Angle: 0.08f * progress, Height: 1 - 0.04f * progress);

    private static BankerPose Breathe(float seconds)
    {
        var breath = MathF.Sin(seconds * 2);
        var sway = MathF.Sin(seconds * 1.3f);
        return new(0, 3 * breath, Angle: 0.025f * sway, Height: 1 + 0.015f * breath);
    }

    /// <param name="X">Shift to the right, in units.</param>
    /// <param name="Y">Shift upwards, in units.</param>
    /// <param name="Angle">Turn in radians, counterclockwise.</param>
    private readonly record struct BankerPose(float X, float Y, float Angle, float Width = 1, float Height = 1);
}
