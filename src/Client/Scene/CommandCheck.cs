using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Config.TableNumbers;

namespace Dorvane.Client.Scene;

/// <summary>
/// Checks the seats, cannons and rates that the hall's commands name, before any other code uses them as an index.
/// </summary>
internal static class CommandCheck
{
    /// <summary>Checks a command. Invalid bullets are removed from a list of bullets.</summary>
    /// <returns>False if the command has to be ignored. The log names it.</returns>
    public static bool LetIn(NetCmdBase cmd)
    {
        if (cmd is NetCmdSyncBullet resent)
            RemoveUnsound(resent);
        if (IsSound(cmd))
            return true;
        LogMgr.Log($"{cmd.GetCmdType()} names a seat, cannon or rate that does not exist.");
        return false;
    }

    private static void RemoveUnsound(NetCmdSyncBullet resent)
    {
        if (resent.Bullets is not { } bullets || Array.TrueForAll(bullets, IsSound))
            return;

        LogMgr.Log("Some resent bullets name a seat, cannon or rate that does not exist.");
        resent.Bullets = Array.FindAll(bullets, IsSound);
    }

    private static bool IsSound(SyncBulletData bullet) =>
        IsSeat(bullet.BulletID >> 8) && IsLauncher(bullet.BulletType) && IsRate(bullet.RateIdx);

    private static bool IsSound(NetCmdBase cmd) =>
        cmd switch
        {
            NetCmdBullet it => IsSeat(it.BulletID >> 8) && IsLauncher(it.LauncherType),
            NetCmdCatched it => IsSeat(it.BulletID >> 8),
            NetCmdBulletReduction it => IsSeat(it.BulletID >> 8),
            NetCmdPlayerJoin it => IsSeat(it.Seat) && IsOwnedLauncher(it.LauncherType) && IsRate(it.rateIndex),
            NetCmdPlayerLeave it => IsSeat(it.Seat),
            NetCmdChangeLauncher it => IsSeat(it.Seat) && IsOwnedLauncher(it.LauncherType),
            NetCmdChangeRate it => IsSeat(it.Seat) && IsRate(it.RateIndex),
            NetCmdReduction it => IsLauncher(it.LaserType),
            NetCmdSkillLaserResponse it => IsSeat(it.Seat) && IsLauncher(it.LaserType),
            NetCmdSkillTornado it => IsSeat(it.Seat),
            NetCmdSkillFreeze it => IsSeat(it.Seat),
            NetCmdSkillLighting it => IsSeat(it.Seat),
            NetCmdSkillDisaster it => IsSeat(it.Seat),
            NetCmdSkillLock it => IsSeat(it.Seat),
            NetCmdSkillLockUnlock it => IsSeat(it.Seat),
            NetCmdSkillCreazy it => IsSeat(it.Seat),
            _ => true,
        };
}
