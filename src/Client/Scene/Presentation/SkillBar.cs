using Dorvane.Client.Resources;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>The skills are not built yet: what others tell their bar has its place here until then. Only the button for relief gold is there.</summary>
public sealed class SkillBar
{
    private readonly Benefit m_Benefit = new();
    private Node? m_Sides;

    public void Init()
    {
        m_Sides = ResManager.Instance.LoadObject<Node>("Benefit", "SceneRes/UI/", ResType.SceneRes)!.CopyUnder(SceneObjMgr.Instance.m_UIPanelTransform);
        m_Sides.OnClick("Benefit", m_Benefit.OnClick);
        m_Benefit.Init(m_Sides.At("Benefit"), true);
    }

    public void Update(float delta) => m_Benefit.Update(delta);

    public void ShutDown() => m_Sides?.Drop();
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
