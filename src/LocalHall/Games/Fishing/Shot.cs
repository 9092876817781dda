using Dorvane.Client.Net.Commands;
using Dorvane.Client.Scene;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>A bullet in flight, and what the hall has to know of it besides its way.</summary>
public sealed class Shot(Sitter shooter, short degree, Bullet bullet)
{
    public Sitter Shooter => shooter;

    public Bullet Bullet => bullet;

    public ushort ID => (ushort)(shooter.Seat << 8 | bullet.ID);

    /// <summary>What it multiplies a fish's worth by, where that is not its rate: for the catch of a skill.</summary>
    public int? Multiple { get; init; }

    /// <summary>The fish that it hit last; 0 for none. Only the first may pay.</summary>
    public ushort HitFishID { get; set; }

    /// <summary>Seconds since it was fired: a rebound starts the bullet's own time anew.</summary>
    public float Age { get; set; }

    /// <summary>For a client that was not there when it was fired. Of a bullet too old to be flown again it keeps the record, by which it books a late catch.</summary>
    public SyncBulletData Describe() => new()
    {
        BulletID = ID,
        Degree = degree,
        Time = (ushort)(Age * 1000),
        BulletType = bullet.LauncherType,
        RateIdx = bullet.RateIndex,
        ReboundCount = bullet.ReboundCount,
        LockFishID = bullet.LockedFishID,
    };
}
