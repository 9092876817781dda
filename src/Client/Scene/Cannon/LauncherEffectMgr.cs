namespace Dorvane.Client.Scene;

public sealed class LauncherEffectMgr
{
    public void Init() { }
    public void Update(float delta) { }
    public void RemoveAtEffect() { }
    public void StopXPSkillActiveEft() { }
    public void StopXPSKillLiveEft() { }
    public void Shutdown() { }
}
