namespace Dorvane.Client.Scene;

/// <summary>The bullets of one seat, by the number that the hall gave them.</summary>
internal sealed class PlayerBullets
{
    private readonly Dictionary<byte, CatchBulletData> m_DestroyBulletList = [];

    public Dictionary<byte, Bullet> BulletList { get; } = [];

    public CatchBulletData Find(byte id)
    {
        if (BulletList.TryGetValue(id, out var bullet))
            return new(LauncherType: 0, RateIndex: 0, bullet);

        var unknown = new CatchBulletData(CatchBulletData.Unknown, 0, null);
        return m_DestroyBulletList.GetValueOrDefault(id, unknown);
    }

    /// <summary>
    /// Removes a bullet, but remembers its cannon and rate, since the hall may still report a catch for it.
    /// </summary>
    public void End(Bullet bullet)
    {
        BulletList.Remove(bullet.ID);
        m_DestroyBulletList[bullet.ID] = new(bullet.LauncherType, bullet.RateIndex, null);
    }
}
