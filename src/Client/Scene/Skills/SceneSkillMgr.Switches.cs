using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Scene.SkillType;

namespace Dorvane.Client.Scene;

/// <summary>The skills that change how a cannon fires: it follows fish, fires by itself, or faster.</summary>
public sealed partial class SceneSkillMgr
{
    /// <summary>By client seat. They run for empty seats, too.</summary>
    private readonly Launcher_Crazy_CD[] m_LauncherCrazyRate = [new(0), new(1), new(2), new(3)];

    public void UseSkillLock(NetCmdPack pack)
    {
        var seat = SceneRuntime.ServerToClientSeat(((NetCmdSkillLock)pack.cmd).Seat);
        if (seat == SceneRuntime.MyClientSeat)
        {
            SceneRuntime.PlayerMgr!.SetLocked(true);
            SceneRuntime.LogicUI!.GetSkillBar.ShowLocked(true);
        }
        SceneRuntime.PlayerMgr!.SetOthersbLock(seat, true);
    }

    /// <summary>The player's own lock ends before he asks for it.</summary>
    public void UnLockSKill(NetCmdPack pack) =>
        SceneRuntime.PlayerMgr!.SetOthersbLock(SceneRuntime.ServerToClientSeat(((NetCmdSkillLockUnlock)pack.cmd).Seat), false);

    public void UseSkillAuto(NetCmdPack pack)
    {
        // Who has asked twice is answered twice, and it ends once.
        if (SceneRuntime.ServerToClientSeat(((NetCmdSkillLock)pack.cmd).Seat) != SceneRuntime.MyClientSeat || SceneRuntime.PlayerMgr!.AutoShot)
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
        m_LauncherCrazyRate[seat].PlayCD(cmd.byMultiple, SkillSetting.Instance.SkillDataList[(int)SKILL_CRAZY].CDTime);
    }

    private static void StartOwn(SkillType skill)
    {
        SceneRuntime.LogicUI!.GetSkillBar.RefreshSkillNum();
        SceneRuntime.LogicUI.PlayCD(SkillSetting.Instance.SkillDataList[(int)skill].CDTime, skill);
    }
}
