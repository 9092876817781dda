using System.Numerics;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Scene;

/// <summary>Where a cannon's bullets start, measured on the cannon as it stands on the screen.</summary>
public sealed class BulletPosInfo
{
    private Vector2 m_Center;
    private Vector2 m_BulletDirUp = Vector2.UnitY;

    /// <summary>From the pivot to the muzzle, in the world.</summary>
    public float Lenth { get; private set; }

    /// <summary>Both in window units, while the cannon points straight ahead.</summary>
    public void Init(Vector2 muzzle, Vector2 center)
    {
        m_Center = InWorld(center);
        var up = InWorld(muzzle) - m_Center;
        Lenth = up.Length();
        m_BulletDirUp = up / Lenth;
    }

    /// <param name="angle">32767 is 90 degrees, counter-clockwise.</param>
    public void GetBulletPosAndDir(short angle, out Vector3 dir, out Vector3 pos)
    {
        var way = Vector2.TransformNormal(m_BulletDirUp, Matrix3x2.CreateRotation(angle * ConstValue.InvShortMaxValue * MathF.PI / 2));
        dir = new(way, 0);
        pos = new(m_Center + way * Lenth, SeatPlaces.BulletDepth);
    }

    private static Vector2 InWorld(Vector2 onScreen) => Lens.ToWorld(onScreen, SeatPlaces.BulletDepth).AsVector2();
}
