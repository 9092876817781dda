using System.Numerics;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Scene;

/// <summary>Calculates where a cannon's bullets start, from the position of the cannon on the screen.</summary>
public sealed class BulletPosInfo
{
    private Vector2 m_Center;
    private Vector2 m_BulletDirUp = Vector2.UnitY;

    /// <summary>Distance from the cannon's pivot to its muzzle, in world units.</summary>
    public float Lenth { get; private set; }

    /// <summary>Measures the cannon while it points straight ahead. Both positions are in window units.</summary>
    /// <param name="center">The point around which the cannon turns.</param>
    public void Init(Vector2 muzzle, Vector2 center)
    {
        m_Center = InWorld(center);
        var up = InWorld(muzzle) - m_Center;
        Lenth = up.Length();
        m_BulletDirUp = up / Lenth;
    }

    /// <param name="angle">32767 is 90 degrees, counter-clockwise; 0 points straight ahead.</param>
    public void GetBulletPosAndDir(short angle, out Vector3 dir, out Vector3 pos)
    {
        var rotation = Matrix3x2.CreateRotation(angle * ConstValue.InvShortMaxValue * MathF.PI / 2);
        var direction = Vector2.TransformNormal(m_BulletDirUp, rotation);
        dir = new(direction, 0);
        pos = new(m_Center + direction * Lenth, SeatPlaces.BulletDepth);
    }

    private static Vector2 InWorld(Vector2 onScreen) => Lens.ToWorld(onScreen, SeatPlaces.BulletDepth).AsVector2();
}
