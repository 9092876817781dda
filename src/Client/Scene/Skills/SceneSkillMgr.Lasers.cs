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

    /// <summary>
    /// Stands for all skills that belong to a cannon: they share a slot of the skill bar, which also shows the laser's
    /// cool-down.
    /// </summary>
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
        // The cannon converts the hall's angle to this client's view itself.
        SceneRuntime.PlayerMgr.LaunchLaser(seat, cmd.Degree);
        SceneObjMgr.Instance.PlayBack(BackAnimType.BACK_ANIM_JG);
        m_Show!.Laser(seat, SceneRuntime.AngleInversion(cmd.Degree), cmd.LaserType, player.Launcher);

        // The cool-down is the same for the whole table, whoever has fired the laser.
        var laser = LauncherSetting.Instance.LauncherDataList[cmd.LaserType];
        SceneRuntime.LogicUI!.PlayCD(laser.LaserCDTime, SlotOfSkills);

        var isFreezing = cmd.LaserType == LauncherSetting.Freezing;
        KillFish killFish = isFreezing ? FreezeByLaser : DissolveByLaser;
        var record = RecordOf(seat, CatchedType.CATCHED_LASER, cmd.LaserType);
        var chains = new CatchLithingList();
        foreach (var hit in cmd.FishID ?? [])
            CatchAndKill(hit, record, chains, killFish);
        Finish(record, chains, chainDelaySeconds: 0);

        void DissolveByLaser(Fish fish, float lateness, bool _)
        {
            var hasFlame = cmd.LaserType < LaserSubEffectCount;
            Dissolve(fish, lateness, hasFlame);
        }
    }

    private void FreezeByLaser(Fish fish, float lateness, bool _)
    {
        var frozenSeconds = float.Lerp(Times.JiGuang_Dead_Time1, Times.JiGuang_Dead_Time2, lateness);
        var curve = new ReductionData(
            Times.JiGuang_BingDong_Speed, Duration1: 0, Duration2: frozenSeconds, Duration3: 0
        );
        Die(fish, Times.JiGuang_BingDong_Speed, curve, lookDelay: 0, FishSkins.Frozen);
        m_Show!.Mark(fish, SkillMark.Ice, delay: 0, life: frozenSeconds);
    }

    private void Dissolve(Fish fish, float lateness, bool hasFlame)
    {
        // In spite of its name, the Stay time is how long the fish takes to slow down.
        var slowingSeconds = Times.JiGuang_Stay_Time;
        var secondsAtSlowest = float.Lerp(Times.JiGuang_Dead_Time1, Times.JiGuang_Dead_Time2, lateness);
        var curve = new ReductionData(
            Times.JiGuang_Speed, Duration1: slowingSeconds, Duration2: secondsAtSlowest, Duration3: 0
        );
        Die(fish, finSpeed: 0.25f, curve, lookDelay: 0, FishSkins.Dissolving);
        if (hasFlame)
            m_Show!.Mark(fish, SkillMark.Heat, delay: 0, life: 1);
    }
}
