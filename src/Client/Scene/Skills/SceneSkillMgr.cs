using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Scene;

public sealed class SceneSkillMgr
{
    public void Init() { }
    public void Update(float delta) { }
    public void Shutdown() { }
    public void FishCatched(NetCmdPack pack) { }
    public void FishCatchedByFreeze(NetCmdPack pack) { }
    public void Reduction(NetCmdPack pack) { }
    public void ClearScene(NetCmdPack pack) { }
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
