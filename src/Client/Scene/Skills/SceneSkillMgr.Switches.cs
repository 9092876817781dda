using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Scene.SkillType;

namespace Dorvane.Client.Scene;

/// <summary>The skills that change how a cannon fires: target lock, auto fire and rapid fire.</summary>
public sealed partial class SceneSkillMgr
{
    /// <summary>Rapid fire of each seat, by client seat. The timers also run for empty seats.</summary>
    private readonly Launcher_Crazy_CD[] m_LauncherCrazyRate = [new(0), new(1), new(2), new(3)];

    public void UseSkillLock(NetCmdPack pack)
    {
        var cmd = (NetCmdSkillLock)pack.cmd;
        var seat = SceneRuntime.ServerToClientSeat(cmd.Seat);
        if (seat == SceneRuntime.MyClientSeat)
        {
            SceneRuntime.PlayerMgr!.SetLocked(true);
            SceneRuntime.LogicUI!.GetSkillBar.ShowLocked(true);
        }
        SceneRuntime.PlayerMgr!.SetOthersbLock(seat, true);
    }

    /// <summary>
    /// Ends the target lock of another player. The player's own lock already ended when he pressed the button.
    /// </summary>
    public void UnLockSKill(NetCmdPack pack)
    {
        var cmd = (NetCmdSkillLockUnlock)pack.cmd;
        var seat = SceneRuntime.ServerToClientSeat(cmd.Seat);
        SceneRuntime.PlayerMgr!.SetOthersbLock(seat, false);
    }

    public void UseSkillAuto(NetCmdPack pack)
    {
        var cmd = (NetCmdSkillLock)pack.cmd;
        var seat = SceneRuntime.ServerToClientSeat(cmd.Seat);
        if (seat != SceneRuntime.MyClientSeat)
            return;

        // If the player has asked twice, the hall replies twice, but auto fire doesn't last longer: ignore the second
        // reply.
        if (SceneRuntime.PlayerMgr!.AutoShot)
            return;

        SceneRuntime.PlayerMgr!.SetAutoShot(true);
        StartOwn(SKILL_AUTOFIRE);
    }

    public void UseSkillCrazy(NetCmdPack pack)
    {
        var cmd = (NetCmdSkillCreazy)pack.cmd;
        var seat = SceneRuntime.ServerToClientSeat(cmd.Seat);
        if (seat == SceneRuntime.MyClientSeat)
        {
            SceneRuntime.PlayerMgr!.SetViolent(true);
            StartOwn(SKILL_CRAZY);
        }

        var setting = SkillSetting.Instance.SkillDataList[(int)SKILL_CRAZY];
        m_LauncherCrazyRate[seat].PlayCD(cmd.byMultiple, setting.CDTime);
    }

    private static void StartOwn(SkillType skill)
    {
        SceneRuntime.LogicUI!.GetSkillBar.RefreshSkillNum();
        SceneRuntime.LogicUI.PlayCD(SkillSetting.Instance.SkillDataList[(int)skill].CDTime, skill);
    }
}
