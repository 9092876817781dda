using System.Numerics;

namespace Dorvane.Client.Core;

/// <summary>Geometry of the fish rooms. Their camera is at the origin and looks along the z axis.</summary>
public static partial class Utility
{
    /// <summary>
    /// Squared distance up to which a cannon can aim at a fish behind it, as a fraction of the screen's size.
    /// </summary>
    public const float LOCK_FISH_DIST_SQR = 0.0049f;

    /// <summary>
    /// Top left corner of the near plane. Bullets rebound from the edges between it and
    /// <see cref="NearRightBottomPoint"/>.
    /// </summary>
    public static readonly Vector3 NearLeftTopPoint = new(
        -ConstValue.NEAR_HALF_WIDTH,
        ConstValue.NEAR_HALF_HEIGHT,
        ConstValue.NEAR_Z
    );

    public static readonly Vector3 NearRightBottomPoint = new(
        ConstValue.NEAR_HALF_WIDTH,
        -ConstValue.NEAR_HALF_HEIGHT,
        ConstValue.NEAR_Z
    );

    /// <summary>
    /// Whether a point is on the screen or exactly on its edge. It is given in pixels of the virtual screen.
    /// </summary>
    public static bool IsInScreen(Vector3 p) =>
        p is { X: >= 0 and <= Engine.Scene.Stage.Width, Y: >= 0 and <= Engine.Scene.Stage.Height };

    /// <summary>
    /// Whether a cannon at the lower edge may aim at a fish. False if the fish is more than 30 degrees below the
    /// horizontal and farther away than <see cref="LOCK_FISH_DIST_SQR"/>. Positions are given both in pixels and as
    /// fractions of the screen.
    /// </summary>
    public static bool CheckLauncherAngle(
        Vector2 fishOnScreen,
        Vector2 fishInView,
        Vector2 scrStartPoint,
        Vector2 viewStartPoint
    )
    {
        const float lowestSine = -0.5f; // of 30 degrees below the horizontal
        var offset = fishOnScreen - scrStartPoint;
        var sine = offset.Length() > 1e-5f ? offset.Y / offset.Length() : 0;
        return sine >= lowestSine || Vector2.DistanceSquared(fishInView, viewStartPoint) <= LOCK_FISH_DIST_SQR;
    }
}
