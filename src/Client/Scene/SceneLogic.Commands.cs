using Dorvane.Client.LogOn;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Scene;

/// <summary>What the hall says about the table.</summary>
public sealed partial class SceneLogic
{
    private readonly Dictionary<NetCmdType, Action<NetCmdPack>> m_Handlers;

    /// <summary>Commands wait until the room stands. Each knows since when, so that what it brings in is where it would be by now.</summary>
    public bool CanProcessCmd() => InitCompletion;

    public bool Handle(NetCmdPack pack)
    {
        var id = pack.cmd.GetCmdType();
        if (m_RefreshScene)
        {
            // Until the player's record has come anew, the table's words are about what was before.
            if (pack.cmd.CmdType == (byte)MainCmdType.CMD_MAIN_Game)
                return true;
            m_RefreshScene = id != CMD_LC_ResetRoleInfo;
        }
        if (!m_Handlers.TryGetValue(id, out var handle))
            return false;
        if (SceneDoor.LetIn(pack.cmd))
            handle(pack);
        return true;
    }

    public void StateChanged(NetState state)
    {
        if (state == NetState.NET_DISCONNECT)
            GlobalLogon.Instance.ReconnectServer();
    }

    private Dictionary<NetCmdType, Action<NetCmdPack>> Handlers() => new()
    {
        [CMD_BULLET] = LaunchBullet,
        [CMD_FISH] = pack => FishMgr.LaunchFish((NetCmdFish)pack.cmd, SceneRuntime.AgeOf(pack)),
        [CMD_CATCHED] = SkillMgr.FishCatched,
        [CMD_PLAYER_JOIN] = pack => PlayerJoin((NetCmdPlayerJoin)pack.cmd),
        [CMD_PLAYER_LEAVE] = pack => PlayerMgr.PlayerLeave(SceneRuntime.ServerToClientSeat(((NetCmdPlayerLeave)pack.cmd).Seat)),
        [CMD_CHANGE_LAUNCHER] = PlayerMgr.ChangeLauncher,
        [CMD_CHANGE_RATE] = PlayerMgr.ChangeRate,
        [CMD_SYNC_FISH] = pack => FishMgr.LaunchFishByAsycScene((NetCmdSyncFish)pack.cmd, SceneRuntime.AgeOf(pack)),
        [CMD_SYNC_BULLET] = PlayerMgr.LaunchSyncBullet,
        [CMD_REDUCTION] = SkillMgr.Reduction,
        [CMD_SKILL_TORNADO_RESPONSE] = SkillMgr.UseSkillTornado,
        [CMD_SKILL_FREEZE_RESPONSE] = SkillMgr.UseSkillFreeze,
        [CMD_SKILL_LIGHTING_RESPONSE] = SkillMgr.UseSkillLighting,
        [CMD_SKILL_LASER_RESPONSE] = SkillMgr.LaunchLaser,
        [CMD_SKILL_DISASTER_RESPONSE] = SkillMgr.UseSkillDisaster,
        [CMD_SKILL_LOCK_RESPONSE] = SkillMgr.UseSkillLock,
        [CMD_BULLET_REDUCTION] = SkillMgr.FishCatchedByFreeze,
        [CMD_FISH_PACKAGE] = pack => FishMgr.SetFishPackage((NetCmdFishPackage)pack.cmd),
        [CMD_CLEAR_SCENE] = SkillMgr.ClearScene,
        [CMD_LAUNCH_LASER_FAILED] = pack => PlayerMgr.LaunchLaserFailed((NetCmdLaunchFailed)pack.cmd),
        [CMD_SKILL_AUTOFIRE_RESPONSE] = SkillMgr.UseSkillAuto,
        [CMD_SKILL_CRAZY_RESPONSE] = SkillMgr.UseSkillCrazy,
        [CMD_SKILL_LOCK_UNLOCK_RESPONSE] = SkillMgr.UnLockSKill,
    };

    private void LaunchBullet(NetCmdPack pack)
    {
        SceneRuntime.BuuletIDToSeat(((NetCmdBullet)pack.cmd).BulletID, out var seat, out _);
        if (seat == PlayerMgr.MyClientSeat)
            BulletTime.Instance.AddTime(unchecked(Utility.GetTickCount() - m_BulletTick));
        try
        {
            PlayerMgr.LaunchBullet(pack);
        }
        catch (Exception fault)
        {
            // A shot that can't be shown must not hold up the commands behind it.
            LogMgr.Log("LaunchBullet:   " + fault);
        }
    }

    private void PlayerJoin(NetCmdPlayerJoin cmd)
    {
        var (player, info) = (new PlayerExtraData(), cmd.PlayerInfo);
        var data = player.playerData;
        (data.ID, data.Name, data.Level, data.VipLevle, data.ImgCrc) = (info.ID, info.Name, info.Lvl, info.byVipLevel, info.ImgCrc);
        (data.GoldNum, data.DiamondNum) = (info.GoldNum, info.dwCurrencyNum);
        SceneRuntime.CheckLauncherValid(cmd.LauncherType, out var launcherType, out var valid);
        PlayerMgr.PlayerJoin(player, SceneRuntime.ServerToClientSeat(cmd.Seat), cmd.rateIndex, launcherType, valid);
    }
}
