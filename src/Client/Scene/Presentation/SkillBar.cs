namespace Dorvane.Client.Scene;

/// <summary>The skills are not built yet: what others tell their bar has its place here until then.</summary>
public sealed class SkillBar
{
    public void Init() { }
    public void Update(float delta) { }
    public void ShutDown() { }
    public void UpdateData() { }
    public void UpdateUnLockDataInfo() { }
    public void ShowUnLockDataInfo() { }
    public void UpdateUnLockRateReward(uint rewardID) { }
    public void UpdateLotteryInfo() { }
    public void UpdateLockedSkillSate() { }
    public void UpdateAutoSkillSate() { }
    public void UpdateViolentSkillSate() { }
    public void UpdateSkillState() { }
    public void HideLeftBtn() { }
    public void RevertLockedFish() { }
    public void PlayCD(float time, byte slot) { }
    public void ShowAutoShot(bool isOn) { }
    public void ShowViolent(bool isOn) { }

    /// <summary>The mark of an empty seat.</summary>
    public void ShowWaiting(byte clientSeat, bool isShown) { }
}
