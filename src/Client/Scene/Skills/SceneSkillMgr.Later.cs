using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;

namespace Dorvane.Client.Scene;

/// <summary>
/// The skills are not built yet: their answers have their place here until then. What they catch counts all the same, like a word that comes too late to
/// be shown: the fish are gone at the server, and their gold is in its book.
/// </summary>
public sealed partial class SceneSkillMgr
{
    public void Init() { }
    public void Update(float delta) { }
    public void Shutdown() { }
    public void UseSkillLock(NetCmdPack pack) { }
    public void UseSkillAuto(NetCmdPack pack) { }
    public void UseSkillCrazy(NetCmdPack pack) { }
    public void UnLockSKill(NetCmdPack pack) { }

    public void UseSkillTornado(NetCmdPack pack)
    {
        var cmd = (NetCmdSkillTornado)pack.cmd;
        Catch(cmd.Seat, SkillType.SKILL_TORNADO, cmd.fishID);
    }

    /// <summary>Those without a time of death only freeze.</summary>
    public void UseSkillFreeze(NetCmdPack pack)
    {
        var cmd = (NetCmdSkillFreeze)pack.cmd;
        Catch(cmd.Seat, SkillType.SKILL_FREEZE, cmd.FishID?.Where(static fish => fish.DeadTime != 0));
    }

    public void UseSkillLighting(NetCmdPack pack)
    {
        var cmd = (NetCmdSkillLighting)pack.cmd;
        Catch(cmd.Seat, SkillType.SKILL_LIGHTING, cmd.FishID);
    }

    public void UseSkillDisaster(NetCmdPack pack)
    {
        var cmd = (NetCmdSkillDisaster)pack.cmd;
        Catch(cmd.Seat, SkillType.SKILL_DISASTER, cmd.FishID);
    }

    public void LaunchLaser(NetCmdPack pack)
    {
        var cmd = (NetCmdSkillLaserResponse)pack.cmd;
        ProcessDelayOver(cmd.Seat, CatchedType.CATCHED_LASER, cmd.LaserType, cmd.FishID);
    }

    private static void Catch(byte seat, SkillType skill, IEnumerable<NetFishDeadTime>? caught) => ProcessDelayOver(seat, CatchedType.CATCHED_SKILL, (byte)skill, caught);
}
