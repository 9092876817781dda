namespace Dorvane.Client.Scene;

/// <summary>One seat's bullets, by the number that their player gave them.</summary>
internal sealed class PlayerBullets
{
    private readonly Dictionary<byte, CatchBulletData> m_DestroyBulletList = [];

    public Dictionary<byte, Bullet> BulletList { get; } = [];

    public CatchBulletData Find(byte id) => BulletList.TryGetValue(id, out var bullet)
        ? new(0, 0, bullet)
        : m_DestroyBulletList.GetValueOrDefault(id, new(CatchBulletData.Unknown, 0, null));

    /// <summary>It is over, but the server may still tell of a catch.</summary>
    public void End(Bullet bullet)
    {
        BulletList.Remove(bullet.ID);
        m_DestroyBulletList[bullet.ID] = new(bullet.LauncherType, bullet.RateIndex, null);
    }
}
