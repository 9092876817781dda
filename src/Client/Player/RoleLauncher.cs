namespace Dorvane.Client.Player;

public sealed class RoleLauncher
{
    /// <summary>Whether the player owns this kind of cannon for good.</summary>
    public bool IsCanUseLauncherByAllTime(byte launcher) => false;
}
