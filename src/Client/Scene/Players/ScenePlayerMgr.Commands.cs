using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Resources;

namespace Dorvane.Client.Scene;

/// <summary>What the hall says about a seat. Its numbers have been looked at before they come here.</summary>
public sealed partial class ScenePlayerMgr
{
    /// <summary>A shot is confirmed: only now there is a bullet, and only now it costs.</summary>
    public void LaunchBullet(NetCmdPack pack)
    {
        var cmd = (NetCmdBullet)pack.cmd;
        SceneRuntime.BuuletIDToSeat(cmd.BulletID, out var seat, out _);
        if (GetPlayer(seat) is not { } player)
            return;
        if (player.Launcher.LauncherType != cmd.LauncherType)
            player.Launcher.ChangeLauncher(cmd.LauncherType, true);

        SceneRuntime.BulletMgr!.LaunchBullet(cmd.BulletID, cmd.LauncherType, player.RateIndex, SceneRuntime.AngleInversion(cmd.Degree),
            SceneRuntime.AgeOf(pack), cmd.ReboundCount, cmd.LockFishID, cmd.byCrazyMultiple);
        player.Launcher.LauncherBullet(cmd.Energy);

        // Rapid fire shoots more often, not dearer.
        ConsumeGold(seat, LauncherSetting.Instance.LauncherDataList[cmd.LauncherType].CostOf(BulletSetting.Instance.BulletRate[player.RateIndex]));
    }

    /// <summary>Bullets that flew already when the player came: they are paid, and their cannons have turned on.</summary>
    public void LaunchSyncBullet(NetCmdPack pack)
    {
        var age = SceneRuntime.AgeOf(pack);
        foreach (var bullet in ((NetCmdSyncBullet)pack.cmd).Bullets ?? [])
        {
            SceneRuntime.BuuletIDToSeat(bullet.BulletID, out var seat, out _);
            if (GetPlayer(seat) is not null)
                SceneRuntime.BulletMgr!.LaunchBullet(bullet.BulletID, bullet.BulletType, bullet.RateIdx, SceneRuntime.AngleInversion(bullet.Degree),
                    age + Utility.TickToFloat(bullet.Time), bullet.ReboundCount, bullet.LockFishID, 0);
        }
    }

    public void ChangeLauncher(NetCmdPack pack)
    {
        GlobalAudioMgr.Instance.PlayOrdianryMusic(OrdianryMusic.m_ChangeGun, bStopLoop: true);
        var cmd = (NetCmdChangeLauncher)pack.cmd;
        if (GetPlayer(SceneRuntime.ServerToClientSeat(cmd.Seat)) is not { } player)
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
        if (GetPlayer(SceneRuntime.ServerToClientSeat(cmd.Seat)) is not { } player)
            return;
        var old = player.RateIndex;
        player.RateIndex = cmd.RateIndex;
        player.Launcher.ChangeRate(cmd.RateIndex, cmd.IsCanUseRate);
        MsgEventHandle.HandleMsg(new tagGameRateChangeEvent(player.Player.playerData.ID, old, cmd.RateIndex));
    }

    /// <summary>Empties the own cannon's pool of energy, or turns another's.</summary>
    public void LaunchLaser(byte clientSeat, short degree) => GetPlayer(clientSeat)?.Launcher.LaunchLaser(clientSeat, degree);

    public void PlaySkillAvatarEft(byte clientSeat) => GetPlayer(clientSeat)?.Launcher.PlaySkillAvatarEft();
}
