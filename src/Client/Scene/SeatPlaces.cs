using System.Numerics;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Scene;

/// <summary>
/// Positions of the four cannons, by client seat: bottom left, bottom right, top right, top left. The hall uses the
/// same positions.
/// </summary>
public static class SeatPlaces
{
    /// <summary>Depth at which bullets fly, just behind the near plane.</summary>
    public const float BulletDepth = ConstValue.NEAR_Z + 0.1f;

    /// <summary>Distance from a cannon's pivot to its muzzle, in world units.</summary>
    public const float Length = 4.4327f;

    // Converts m_GoldIcons to window units: they are in multiples of half the screen's height.
    private const float Unit = Stage.Height / 2;

    private static readonly Vector2[] m_Centers =
    [new(-12.3f, -15.9327f), new(12.6f, -15.9327f), new(13.1f, 15.9327f), new(-12.3f, 15.9327f)];

    private static readonly Vector2[] m_GoldIcons =
    [new(-0.500941f, -0.920833f), new(0.502315f, -0.820833f), new(0.517940f, 0.945833f), new(-0.563542f, 0.945833f)];

    private static readonly Vector2[] m_Banners =
    [new(-260.36f, -82.2f), new(247.6f, -82.2f), new(247.6f, 138.2f), new(-269, 138.2f)];

    public static bool IsAtBottom(byte clientSeat) => clientSeat < 2;

    /// <summary>The point around which a cannon turns, in world units.</summary>
    public static Vector3 Center(byte clientSeat) => new(m_Centers[clientSeat], BulletDepth);

    /// <summary>Returns where a shot leaves the cannon, and its direction.</summary>
    /// <param name="angle">32767 is 90 degrees, counter-clockwise; 0 points straight away from the seat's edge of the
    /// screen.</param>
    public static void GetBulletPosAndDir(byte clientSeat, short angle, out Vector3 dir, out Vector3 pos)
    {
        var radians = angle * ConstValue.InvShortMaxValue * MathF.PI / 2;
        var (sin, cos) = MathF.SinCos(radians);
        var upOrDown = IsAtBottom(clientSeat) ? 1 : -1;
        var direction = new Vector2(-sin, cos) * upOrDown;
        dir = new(direction, 0);
        pos = new(m_Centers[clientSeat] + direction * Length, BulletDepth);
    }

    /// <summary>Where coins for this seat fly to, in window units.</summary>
    public static Vector2 GoldIcon(byte clientSeat) => m_GoldIcons[clientSeat] * Unit;

    /// <summary>Where a great catch of this seat is announced, in window units.</summary>
    public static Vector2 Banner(byte clientSeat) => m_Banners[clientSeat];
}
