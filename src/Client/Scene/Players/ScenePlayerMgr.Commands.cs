using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;

namespace Dorvane.Client.Scene;

/// <summary>
/// Handles the hall's commands about a seat. <see cref="CommandCheck"/> has already checked their seats, cannons and
/// rates.
/// </summary>
public sealed partial class ScenePlayerMgr
{
    /// <summary>
    /// Handles any player's shot that the hall has confirmed. Only now is the bullet created and its cost deducted.
    /// </summary>
    public void LaunchBullet(NetCmdPack pack)
    {
        var cmd = (NetCmdBullet)pack.cmd;
        SceneRuntime.BuuletIDToSeat(cmd.BulletID, out var seat, out _);
        if (GetPlayer(seat) is not { } player)
            return;
        if (player.Launcher.LauncherType != cmd.LauncherType)
            player.Launcher.ChangeLauncher(cmd.LauncherType, true);

        SceneRuntime.BulletMgr!.LaunchBullet(
            cmd.BulletID,
            cmd.LauncherType,
            player.RateIndex,
            SceneRuntime.AngleInversion(cmd.Degree),
            SceneRuntime.AgeOf(pack),
            cmd.ReboundCount,
            cmd.LockFishID,
            cmd.byCrazyMultiple
        );
        player.Launcher.LauncherBullet(cmd.Energy);

        // Rapid fire doesn't make a shot dearer; it only shoots more often.
        var cannon = LauncherSetting.Instance.LauncherDataList[cmd.LauncherType];
        var rate = BulletSetting.Instance.BulletRate[player.RateIndex];
        ConsumeGold(seat, cannon.CostOf(rate));
    }

    /// <summary>
    /// Adds bullets that were already flying when the player joined. They have been paid for, and the cannons have
    /// turned since, so only the bullets are shown.
    /// </summary>
    public void LaunchSyncBullet(NetCmdPack pack)
    {
        var age = SceneRuntime.AgeOf(pack);
        var cmd = (NetCmdSyncBullet)pack.cmd;
        foreach (var bullet in cmd.Bullets ?? [])
        {
            SceneRuntime.BuuletIDToSeat(bullet.BulletID, out var seat, out _);
            if (GetPlayer(seat) is null)
                continue;

            var angle = SceneRuntime.AngleInversion(bullet.Degree);
            var secondsInFlight = age + Utility.TickToFloat(bullet.Time);
            SceneRuntime.BulletMgr!.LaunchBullet(
                bullet.BulletID,
                bullet.BulletType,
                bullet.RateIdx,
                angle,
                secondsInFlight,
                bullet.ReboundCount,
                bullet.LockFishID,
                byCrazyMultiple: 0
            );
        }
    }

    public void ChangeLauncher(NetCmdPack pack)
    {
        GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.m_ChangeGun, bStopLoop: true);
        var cmd = (NetCmdChangeLauncher)pack.cmd;
        var seat = SceneRuntime.ServerToClientSeat(cmd.Seat);
        if (GetPlayer(seat) is not { } player)
            return;
        SceneRuntime.CheckLauncherValid(cmd.LauncherType, out var launcherType, out var valid);
        player.Launcher.ChangeLauncher(launcherType, valid);
        if (player != MySelf)
            return;
        SceneRuntime.LogicUI!.UpateLaunchData();
        SceneRuntime.LogicUI.UpdateSkillState();
    }

    public void ChangeRate(NetCmdPack pack)
    {
        var cmd = (NetCmdChangeRate)pack.cmd;
        var seat = SceneRuntime.ServerToClientSeat(cmd.Seat);
        if (GetPlayer(seat) is not { } player)
            return;
        var old = player.RateIndex;
        player.RateIndex = cmd.RateIndex;
        player.Launcher.ChangeRate(cmd.RateIndex, cmd.IsCanUseRate);
        MsgEventHandle.HandleMsg(new tagGameRateChangeEvent(player.Player.playerData.ID, old, cmd.RateIndex));
    }

    /// <summary>
    /// Handles the shot of a laser: empties the energy pool of the player's own cannon, or turns another player's
    /// cannon.
    /// </summary>
    public void LaunchLaser(byte clientSeat, short degree) =>
        GetPlayer(clientSeat)?.Launcher.LaunchLaser(clientSeat, degree);

    public void PlaySkillAvatarEft(byte clientSeat) => GetPlayer(clientSeat)?.Launcher.PlaySkillAvatarEft();
}
