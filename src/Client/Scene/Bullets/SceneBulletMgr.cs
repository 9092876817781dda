namespace Dorvane.Client.Scene;

public sealed class SceneBulletMgr
{
    /// <summary>All bullets in flight.</summary>
    public IEnumerable<Bullet> Bullets => [];

    public void Init() { }
    public void LaunchBullet(ushort bulletID, byte launcherType, byte rateIndex, short angle, float time, byte reboundCount, ushort lockFishID, byte byCrazyMultiple) { }
    public void Update(float delta) { }
    public CatchBulletData GetBullet(byte clientSeat, byte id) => new(CatchBulletData.Unknown, 0, null);
    public void RemoveBullet(byte clientSeat, byte id) { }

    /// <summary>A bullet of the seat flies, or gold on its way to it.</summary>
    public bool HaveBullet(byte seat) => false;

    public void PlayerLeave(byte seat) { }
    public void ClearAllBullet() { }
    public void Shutdown() { }
}
