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
        var full = MathF.Min(1, seconds * 4);
        var (x, y, turn, wide, high) = mood switch
        {
            BankerMood.Shakes => (
                9 * MathF.Sin(seconds * 31),
                5 * MathF.Abs(MathF.Sin(seconds * 15.5f)),
                0.05f * MathF.Sin(seconds * 31),
                1,
                1
            ),
            BankerMood.Reveals => (8 * full, -6 * full, -0.08f * full, 1 + 0.1f * full, 1 + 0.1f * full),
            BankerMood.Wins => (
                0,
                10 * MathF.Abs(MathF.Sin(seconds * 8)),
                0.07f * MathF.Sin(seconds * 8),
                1,
                1 + 0.03f * MathF.Sin(seconds * 16)
            ),
            BankerMood.Loses => (-4 * full, -12 * full, 0.08f * full, 1, 1 - 0.04f * full),
            _ => (
                0f,
                3 * MathF.Sin(seconds * 2),
                0.025f * MathF.Sin(seconds * 1.3f),
                1f,
                1 + 0.015f * MathF.Sin(seconds * 2)
            ),
        };
        banker.Place = new(x, y, 0);
        banker.Turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, turn);
        banker.Scale = new(wide, high, 1);
    }
}
