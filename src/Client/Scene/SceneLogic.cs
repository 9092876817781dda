using Dorvane.Client.App;
using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Scene;

public sealed class SceneLogic : ILogic
{
    public SceneLogicUI LogicUI { get; private set; } = null!;

    public SceneFishMgr FishMgr { get; } = new(new(PathManager.Instance.File, FishSetting.Instance, new Random((int)GlobalTimer.Instance.Ticks), LogMgr.Log));

    public SceneBulletMgr BulletMgr { get; } = new();

    public ScenePlayerMgr PlayerMgr { get; } = new();

    public SceneSkillMgr SkillMgr { get; } = new();

    public SceneEffectMgr EffectMgr { get; } = new();

    public LauncherEffectMgr LauncherEftMgr { get; } = new();

    public SceneChestMgr ChestMgr { get; } = new();

    public SceneBtnsMrg BtnsMgr { get; } = new();

    /// <summary>Steps of the start that still run.</summary>
    public int m_InitStartCount { get; private set; }

    public bool Init(ILogicUI logicUI, object? obj)
    {
        LogicUI = (SceneLogicUI)logicUI;
        LogicManager.Instance.InitCompletion();
        return true;
    }

    public void Update(float delta) { }
    public void LateUpdate(float delta) { }
    public void Shutdown() { }
    public void ResetScene(object? obj, bool bFirst) { }
    public void ResetPlayerData(JoinRoomData jrd, bool bFirst) { }
    public void RefreshScene(bool bSendResetCmd) { }
    public void SetClearScene() { }
    public void CatchFish(CatchedData cd) { }
    public void LaunchBullet(short angle) { }
    public void ChangeDestLauncher(byte launcherType) { }
    public void ChangeRate(bool upOrDown) { }
    public void ChangeDestRate(byte rateIndex) { }
    public void BackToHall(object? obj) => LogicManager.Instance.Back(obj);
    public void Send(NetCmdBase ncb) => NetServices.Instance.Send(ncb);
}
