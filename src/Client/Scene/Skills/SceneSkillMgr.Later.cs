using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Scene;

/// <summary>The skills are not built yet: their answers have their place here until then.</summary>
public sealed partial class SceneSkillMgr
{
    public void Init() { }
    public void Update(float delta) { }
    public void Shutdown() { }
    public void UseSkillTornado(NetCmdPack pack) { }
    public void UseSkillFreeze(NetCmdPack pack) { }
    public void UseSkillLighting(NetCmdPack pack) { }
    public void LaunchLaser(NetCmdPack pack) { }
    public void UseSkillDisaster(NetCmdPack pack) { }
    public void UseSkillLock(NetCmdPack pack) { }
    public void UseSkillAuto(NetCmdPack pack) { }
    public void UseSkillCrazy(NetCmdPack pack) { }
    public void UnLockSKill(NetCmdPack pack) { }
}
