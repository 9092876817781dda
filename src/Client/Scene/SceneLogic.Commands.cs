/*
 * Routes the hall's commands about the table to the code that carries them out. ListenToCommands
 * fills m_Commands with a handler for each command type, and Handle later looks a command up
 * there, after the wait for a refresh and CommandCheck have had their chance to drop it. Many
 * entries lead straight to a manager; the private methods at the end first work out a command's
 * age, client seat or player data.
 */
using Dorvane.Client.LogOn;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Scene;

/// <summary>Handles the hall's commands about the table.</summary>
public sealed partial class SceneLogic
{
    private readonly CmdTable m_Commands = new();

    /// <summary>
    /// False until the room has loaded; commands wait until then. Each has the time of its arrival, so its fish or
    /// bullets appear where they should be by now.
    /// </summary>
    public bool CanProcessCmd() => InitCompletion;

    /// <summary>
    /// The result is also true for a command that is dropped here, so it doesn't tell the caller
    /// that a handler ran.
    /// </summary>
    public bool Handle(NetCmdPack pack)
    {
        var id = pack.cmd.GetCmdType();
        if (m_IsRefreshAwaited)
        {
            // After a refresh, the commands about the table are outdated until the hall has sent the player's record
            // again.
            if (pack.cmd.CmdType == (byte)MainCmdType.CMD_MAIN_Game)
                return true;
            // Commands outside the game group still pass during the wait, but only the player's
            // record ends it; the record itself then goes on to its handler.
            m_IsRefreshAwaited = id != CMD_LC_ResetRoleInfo;
        }

        if (!CommandCheck.LetIn(pack.cmd))
            return true;

        return m_Commands.Handle(pack);
    }

    public void StateChanged(NetState state)
    {
        if (state == NetState.NET_DISCONNECT)
            GlobalLogon.Instance.ReconnectServer();
    }

    /// <summary>
    /// The plain form of On hands over the whole pack, from which a handler can get the command's
    /// age; the generic form hands over the command already cast. PlayerMgr and SkillMgr are read
    /// here, so they must be set before this runs.
    /// </summary>
    private void ListenToCommands()
    {
        m_Commands.On(CMD_BULLET, LaunchBullet);
        m_Commands.On(CMD_FISH, LaunchFish);
        m_Commands.On(CMD_CATCHED, SkillMgr.FishCatched);
        m_Commands.On<NetCmdPlayerJoin>(CMD_PLAYER_JOIN, PlayerJoin);
        m_Commands.On<NetCmdPlayerLeave>(CMD_PLAYER_LEAVE, PlayerLeave);
        m_Commands.On(CMD_CHANGE_LAUNCHER, PlayerMgr.ChangeLauncher);
        m_Commands.On(CMD_CHANGE_RATE, PlayerMgr.ChangeRate);
        m_Commands.On(CMD_SYNC_FISH, LaunchSyncFish);
        m_Commands.On(CMD_SYNC_BULLET, PlayerMgr.LaunchSyncBullet);
        m_Commands.On(CMD_REDUCTION, SkillMgr.Reduction);
        m_Commands.On(CMD_SKILL_TORNADO_RESPONSE, SkillMgr.UseSkillTornado);
        m_Commands.On(CMD_SKILL_FREEZE_RESPONSE, SkillMgr.UseSkillFreeze);
        m_Commands.On(CMD_SKILL_LIGHTING_RESPONSE, SkillMgr.UseSkillLighting);
        m_Commands.On(CMD_SKILL_LASER_RESPONSE, SkillMgr.LaunchLaser);
        m_Commands.On(CMD_SKILL_DISASTER_RESPONSE, SkillMgr.UseSkillDisaster);
        m_Commands.On(CMD_SKILL_LOCK_RESPONSE, SkillMgr.UseSkillLock);
        m_Commands.On(CMD_BULLET_REDUCTION, SkillMgr.FishCatchedByFreeze);
        m_Commands.On<NetCmdFishPackage>(CMD_FISH_PACKAGE, FishMgr.SetFishPackage);
        m_Commands.On(CMD_CLEAR_SCENE, SkillMgr.ClearScene);
        m_Commands.On(CMD_SKILL_AUTOFIRE_RESPONSE, SkillMgr.UseSkillAuto);
        m_Commands.On(CMD_SKILL_CRAZY_RESPONSE, SkillMgr.UseSkillCrazy);
        m_Commands.On(CMD_SKILL_LOCK_UNLOCK_RESPONSE, SkillMgr.UnLockSKill);
    }

    private void LaunchFish(NetCmdPack pack) =>
        FishMgr.LaunchFish((NetCmdFish)pack.cmd, SceneRuntime.AgeOf(pack));

    private void LaunchSyncFish(NetCmdPack pack) =>
        FishMgr.LaunchFishByAsycScene((NetCmdSyncFish)pack.cmd, SceneRuntime.AgeOf(pack));

    private void LaunchBullet(NetCmdPack pack)
    {
        var cmd = (NetCmdBullet)pack.cmd;
        SceneRuntime.BuuletIDToSeat(cmd.BulletID, out var seat, out _);
        // Only the player's own shots are timed. Unchecked subtraction of uint ticks survives the
        // counter's wrap: from 4294967290 to 10 gives 16.
        if (seat == PlayerMgr.MyClientSeat)
            BulletTime.Instance.AddTime(unchecked(Utility.GetTickCount() - m_BulletTick));
        try
        {
            PlayerMgr.LaunchBullet(pack);
        }
        catch (Exception fault)
        {
            // If a shot can't be shown, the commands after it must still be handled.
            LogMgr.Log("LaunchBullet:   " + fault);
        }
    }

    private void PlayerLeave(NetCmdPlayerLeave cmd) =>
        PlayerMgr.PlayerLeave(SceneRuntime.ServerToClientSeat(cmd.Seat));

    private void PlayerJoin(NetCmdPlayerJoin cmd)
    {
        var player = new PlayerExtraData();
        var info = cmd.PlayerInfo;
        // Filling data fills player only while playerData is a reference type; a struct would be
        // copied here.
        var data = player.playerData;
        data.ID = info.ID;
        data.Name = info.Name;
        data.Level = info.Lvl;
        data.VipLevle = info.byVipLevel;
        data.ImgCrc = info.ImgCrc;
        data.GoldNum = info.GoldNum;
        data.DiamondNum = info.dwCurrencyNum;
        // The player joins whatever the check says: its launcher type and verdict are both passed
        // on.
        SceneRuntime.CheckLauncherValid(cmd.LauncherType, out var launcherType, out var valid);
        PlayerMgr.PlayerJoin(player, SceneRuntime.ServerToClientSeat(cmd.Seat), cmd.rateIndex, launcherType, valid);
    }
}
