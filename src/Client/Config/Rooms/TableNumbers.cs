namespace Dorvane.Client.Config;

/// <summary>
/// Checks numbers of seats, cannons and bullet rates that a server sent, before they are used as an index.
/// </summary>
public static class TableNumbers
{
    public static bool IsSeat(int seat) => seat < ConstValue.PLAYER_MAX_NUM;

    public static bool IsLauncher(int launcherType) => launcherType < LauncherSetting.Instance.LauncherDataList.Length;

    /// <summary>
    /// Checks a cannon's number whose highest bit tells whether the player may use the cannon. That bit is ignored.
    /// </summary>
    public static bool IsOwnedLauncher(byte launcherType) => IsLauncher(launcherType & 0x7F);

    public static bool IsRate(byte rateIndex) => rateIndex < BulletSetting.Instance.BulletRate.Length;
}
