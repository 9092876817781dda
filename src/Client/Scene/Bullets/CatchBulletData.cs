namespace Dorvane.Client.Scene;

/// <summary>The shot that a catch names. It may have ended already; then its kind and rate are still known.</summary>
public readonly record struct CatchBulletData(byte LauncherType, byte RateIndex, Bullet? BulletObj)
{
    public const byte Unknown = 255;

    public bool IsValid => BulletObj is not null || LauncherType != Unknown;
}
