namespace Dorvane.Client.Scene;

/// <summary>The bullet that made a catch.</summary>
/// <param name="LauncherType">Kind of the cannon, if the bullet has already ended;
/// <see cref="CatchBulletData.Unknown"/> if there was no such bullet.</param>
/// <param name="RateIndex">Rate of the shot, if the bullet has already ended.</param>
/// <param name="BulletObj">The bullet, if it is still in flight. It has its own kind and rate, and the two values
/// before are 0.</param>
public readonly record struct CatchBulletData(byte LauncherType, byte RateIndex, Bullet? BulletObj)
{
    public const byte Unknown = 255;

    public bool IsValid => BulletObj is not null || LauncherType != Unknown;
}
