using System.Numerics;

namespace Dorvane.Client.Scene;

/// <summary>
/// How a cannon's angle follows from what it points at: degrees, 0 straight away from the seat's edge, counter-clockwise for the lower seats. The servers
/// reckon alike.
/// </summary>
public static class Aim
{
    /// <summary>How far a cannon turns to each side.</summary>
    public const float Limit = 85;

    /// <summary>What lies behind the cannon counts as just in front of it.</summary>
    private const float LeastAhead = 0.1f;

    /// <summary>The unit direction from a cannon to a point.</summary>
    public static Vector2 Towards(Vector2 way, bool isAtBottom)
    {
        way.Y = isAtBottom ? Math.Max(way.Y, LeastAhead) : Math.Min(way.Y, -LeastAhead);
        if (way.X != 0)
            way.X = MathF.CopySign(Math.Max(MathF.Abs(way.X), LeastAhead), way.X);
        return Vector2.Normalize(way);
    }

    public static float Angle(Vector2 direction, bool isAtBottom)
    {
        var ahead = Math.Clamp(isAtBottom ? direction.Y : -direction.Y, 0, 1);
        var degrees = Math.Min(MathF.Acos(ahead) * 180 / MathF.PI, Limit);
        return direction.X >= 0 ? -degrees : degrees;
    }

    /// <summary>As commands carry it: 32767 is 90 degrees.</summary>
    public static short ToWire(float degrees) => (short)(degrees / 90 * short.MaxValue);
}
