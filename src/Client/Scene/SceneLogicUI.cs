using Dorvane.Client.App;

namespace Dorvane.Client.Scene;

/// <summary>The fish room's windows: the only way from its rules to what shows them.</summary>
public sealed class SceneLogicUI : ILogicUI
{
    public SkillBar GetSkillBar { get; } = new();

    public bool Init(ILogic logic, object? obj) => true;

    /// <summary>The scene's last step before the player is seated.</summary>
    public void InitByScene() { }

    public void Update(float delta) { }
    public void Shutdown() { }

    public void ShowWonderfulUI(CatchedData cd) { }
    public void ShowClearSceneMsg() { }
    public void ShowChangeLauncherWnd() { }
    public void UpateLaunchData() { }
    public void UpdateLockedUI() { }
    public void RevertLockedFish() => GetSkillBar.RevertLockedFish();
    public void ShowUnLockDataInfo() => GetSkillBar.ShowUnLockDataInfo();
    public void UpdateUnLockDataInfo() => GetSkillBar.UpdateUnLockDataInfo();
    public void UpdateUnLockRateReward(uint rewardID) => GetSkillBar.UpdateUnLockRateReward(rewardID);
    public void UpdateLotteryInfo() => GetSkillBar.UpdateLotteryInfo();
    public void UpdateLockedSkillSate() => GetSkillBar.UpdateLockedSkillSate();
    public void UpdateAutoSkillSate() => GetSkillBar.UpdateAutoSkillSate();
    public void UpdateViolentSkillSate() => GetSkillBar.UpdateViolentSkillSate();
    public void UpdateSkillState() => GetSkillBar.UpdateSkillState();
    public void HideLeftBtn() => GetSkillBar.HideLeftBtn();
    public void DestroyLottertDraw() { }
    public void UpdateCurMatchRank() { }
    public void ShowCardChoose(ushort rewardID) { }
    public void ShowGiftEff(byte source, byte dest, byte giftIndex) { }
}
