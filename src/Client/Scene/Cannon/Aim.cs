using System.Numerics;

namespace Dorvane.Client.Scene;

/// <summary>
/// Calculates a cannon's angle from its target. Angles are in degrees: 0 points straight away from the seat's edge of
/// the screen, and positive angles are counter-clockwise for the lower seats, clockwise for the upper ones. The hall
/// calculates in the same way.
/// </summary>
public static class Aim
{
    /// <summary>Largest angle to which a cannon turns, to each side.</summary>
    public const float Limit = 85;

    /// <summary>
    /// A target that is nearer than this, or behind the cannon, is treated as being this far ahead. To the side, too,
    /// it counts as at least this far away, unless it is straight ahead.
    /// </summary>
    private const float LeastDistance = 0.1f;

    /// <summary>The direction from a cannon to its target, with unit length.</summary>
    /// <param name="distance">The target's position minus the cannon's.</param>
    public static Vector2 Towards(Vector2 distance, bool isAtBottom)
    {
        distance.Y = isAtBottom ? Math.Max(distance.Y, LeastDistance) : Math.Min(distance.Y, -LeastDistance);
        var isStraightAhead = distance.X == 0;
        if (!isStraightAhead)
        {
            var sideways = Math.Max(MathF.Abs(distance.X), LeastDistance);
            distance.X = MathF.CopySign(sideways, distance.X);
        }

        return Vector2.Normalize(distance);
    }

    public static float Angle(Vector2 direction, bool isAtBottom)
    {
        var ahead = Math.Clamp(isAtBottom ? direction.Y : -direction.Y, 0, 1);
        var degrees = Math.Min(MathF.Acos(ahead) * 180 / MathF.PI, Limit);
        return direction.X >= 0 ? -degrees : degrees;
    }

    /// <summary>Converts degrees to the unit that commands use: 32767 is 90 degrees.</summary>
    public static short ToWire(float degrees) => (short)(degrees / 90 * short.MaxValue);
}
