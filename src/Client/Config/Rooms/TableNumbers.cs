namespace Dorvane.Client.Config;

/// <summary>Whether numbers from the server that pick a seat, a cannon or a rate are in our tables.</summary>
public static class TableNumbers
{
    public static bool IsSeat(int seat) => seat < ConstValue.PLAYER_MAX_NUM;

    public static bool IsLauncher(int launcherType) => launcherType < LauncherSetting.Instance.LauncherDataList.Length;

    /// <summary>Of the byte that says in its highest bit whether the player may use the cannon.</summary>
    public static bool IsOwnedLauncher(byte launcherType) => IsLauncher(launcherType & 0x7F);

    public static bool IsRate(byte rateIndex) => rateIndex < BulletSetting.Instance.BulletRate.Length;
}
