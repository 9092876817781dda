using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;

namespace Dorvane.Client.Scene;

/// <summary>The laser that a cannon can fire when its energy is full.</summary>
public sealed partial class SceneSkillMgr
{
    /// <summary>
    /// Only lasers with a type below this number show <see cref="SkillMark.Heat"/> at the fish they kill.
    /// </summary>
    private const byte LaserSubEffectCount = 3;

    private const SkillType SlotOfSkills = SkillType.SKILL_FREEZE;

    public void LaunchLaser(NetCmdPack pack)
    {
        var cmd = (NetCmdSkillLaserResponse)pack.cmd;
        var seat = SceneRuntime.ServerToClientSeat(cmd.Seat);
        if (SceneRuntime.PlayerMgr!.GetPlayer(seat) is not { } player)
            return;
        if (IsLate(pack))
        {
            ProcessDelayOver(cmd.Seat, CatchedType.CATCHED_LASER, cmd.LaserType, cmd.FishID);
            return;
        }
        SceneRuntime.PlayerMgr.LaunchLaser(seat, cmd.Degree);
        SceneObjMgr.Instance.PlayBack(BackAnimType.BACK_ANIM_JG);
        m_Show!.Laser(seat, SceneRuntime.AngleInversion(cmd.Degree), cmd.LaserType, player.Launcher);

        var laser = LauncherSetting.Instance.LauncherDataList[cmd.LaserType];
        SceneRuntime.LogicUI!.PlayCD(laser.LaserCDTime, SlotOfSkills);

        var hasFlame = cmd.LaserType < LaserSubEffectCount;
        Action<Fish, float, bool> kill = cmd.LaserType == LauncherSetting.Freezing
            ? FreezeByLaser
            : (fish, late, _) => Dissolve(fish, late, hasFlame);
        var record = RecordOf(seat, CatchedType.CATCHED_LASER, cmd.LaserType);
        var chains = new CatchLithingList();
        foreach (var death in cmd.FishID ?? [])
            Kill(death, record, chains, kill);
        Finish(record, chains, chainDelay: 0);
    }

    private void FreezeByLaser(Fish fish, float late, bool isChained)
    {
        var stays = float.Lerp(Times.JiGuang_Dead_Time1, Times.JiGuang_Dead_Time2, late);
        var curve = new ReductionData(Times.JiGuang_BingDong_Speed, Duration1: 0, Duration2: stays, Duration3: 0);
        Die(fish, Times.JiGuang_BingDong_Speed, curve, lookDelay: 0, FishSkins.Frozen);
        m_Show!.Mark(fish, SkillMark.Ice, 0, stays);
    }

    private void Dissolve(Fish fish, float late, bool hasFlame)
    {
        var stays = float.Lerp(Times.JiGuang_Dead_Time1, Times.JiGuang_Dead_Time2, late);
        var curve = new ReductionData(
            Times.JiGuang_Speed, Duration1: Times.JiGuang_Stay_Time, Duration2: stays, Duration3: 0
        );
        Die(fish, finSpeed: 0.25f, curve, lookDelay: 0, FishSkins.Dissolving);
        if (hasFlame)
            m_Show!.Mark(fish, SkillMark.Heat, 0, 1);
    }
}
