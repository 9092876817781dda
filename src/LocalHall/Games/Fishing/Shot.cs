using Dorvane.Client.Net.Commands;
using Dorvane.Client.Scene;

namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>A bullet in flight, with what the hall needs to know in addition to its path.</summary>
public sealed class Shot(Sitter shooter, short degree, Bullet bullet)
{
    public Sitter Shooter => shooter;

    public Bullet Bullet => bullet;

    /// <summary>Unique at the table: the seat in the high byte, the bullet's number in the low one.</summary>
    public ushort ID => (ushort)((shooter.Seat << 8) | bullet.ID);

    /// <summary>
    /// By what a fish's worth is multiplied if a skill or laser has caught it; null for a real shot, which multiplies
    /// it by its rate.
    /// </summary>
    public int? Multiple { get; init; }

    /// <summary>The fish that the shot hit last; 0 for none. Only the first one hit can be caught.</summary>
    public ushort HitFishID { get; set; }

    /// <summary>
    /// Seconds since the shot was fired. The bullet's own time isn't enough, since it starts again at each rebound.
    /// </summary>
    public float Age { get; set; }

    /// <summary>
    /// Describes the shot for a client that wasn't there when it was fired. If the bullet is too old to be shown, the
    /// client still keeps its record, which it needs to count a late catch.
    /// </summary>
    public SyncBulletData Describe() =>
        new()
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
