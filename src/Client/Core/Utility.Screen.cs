using System.Numerics;

namespace Dorvane.Client.Core;

/// <summary>The fish table's camera: it stands at the origin and looks along z.</summary>
public static partial class Utility
{
    /// <summary>Squared distance on the screen, in shares of it, from which on a cannon cannot aim backwards.</summary>
    public const float LOCK_FISH_DIST_SQR = 0.0049f;

    /// <summary>Bullets rebound between these two corners of the near plane.</summary>
    public static readonly Vector3 NearLeftTopPoint = new(-ConstValue.NEAR_HALF_WIDTH, ConstValue.NEAR_HALF_HEIGHT, ConstValue.NEAR_Z);

    public static readonly Vector3 NearRightBottomPoint = new(ConstValue.NEAR_HALF_WIDTH, -ConstValue.NEAR_HALF_HEIGHT, ConstValue.NEAR_Z);

    /// <summary>The edges count as inside. Pixels of the virtual screen.</summary>
    public static bool IsInScreen(Vector3 p) => p is { X: >= 0 and <= Engine.Scene.Stage.Width, Y: >= 0 and <= Engine.Scene.Stage.Height };

    /// <summary>Whether a cannon may aim at a fish: not at one far behind it.</summary>
    public static bool CheckLauncherAngle(Vector2 fishOnScreen, Vector2 fishInView, Vector2 scrStartPoint, Vector2 viewStartPoint)
    {
        var way = fishOnScreen - scrStartPoint;
        var up = way.Length() > 1e-5f ? way.Y / way.Length() : 0;
        return up >= -0.5f || Vector2.DistanceSquared(fishInView, viewStartPoint) <= LOCK_FISH_DIST_SQR;
    }
}
