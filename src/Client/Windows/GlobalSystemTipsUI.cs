using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Windows;

/// <summary>All short tips share this one window: toasts that fade, the new level, and what was finished. It closes itself.</summary>
[Layout("ExtraRes/UI/Predab/", "SystemTips_Dlg")]
public sealed class GlobalSystemTipsUI : BaseWnd
{
    /// <summary>A reward must be seen: it stays so long, and its button comes and closes with a delay.</summary>
    private const float RewardSeconds = 30, ButtonDelay = 0.5f;

    [At("0")] private readonly Node m_SystemTips = null!;
    [At("0/0")] private readonly Label m_SystemText = null!;
    [At("1")] private readonly Node m_ToUpgrade = null!;
    [At("1/0")] private readonly Label m_Level = null!;
    [At("1/1")] private readonly Node m_Reward = null!;
    [At("1/1/0")] private readonly Sprite m_RewardIcon = null!;
    [At("1/1/1")] private readonly Label m_RewardText = null!;
    [At("1/1/2")] private readonly PushButton m_Ok = null!;
    [At("2")] private readonly Node m_FinishTips = null!;
    [At("2/0")] private readonly Label m_FinishName = null!;
    [At("2/1")] private readonly Sprite m_TaskIcon = null!;
    [At("2/2")] private readonly Sprite m_AchivementIcon = null!;
    [At("2/3")] private readonly Label m_FinishTitle = null!;
    [At("3")] private readonly Node m_BrollaTips = null!;
    [At("3/0")] private readonly Label m_BrollaText = null!;
    private bool m_IsHeld;
    private float m_LifeTime;
    private float m_AnimTime;
    private float m_AnimBtnTime;

    protected override PanleLayer Layer => PanleLayer.SystemTips;

    private bool HasToast => m_SystemTips.Shown || m_BrollaTips.Shown;

    private bool HasNewLevel => m_ToUpgrade.Shown || m_IsHeld;

    /// <summary>A text for some seconds. Unmasked, outside the log-on, it holds the cannon like a pop-up.</summary>
    public void ShowSystemTips(string describe, float lifetime, bool bMask) =>
        ShowToast(() => (m_SystemTips, m_SystemText), describe, lifetime, bMask);

    /// <summary>The same at the card table.</summary>
    public void ShowBrollaTips(string describe, float lifetime, bool bMask) =>
        ShowToast(() => (m_BrollaTips, m_BrollaText), describe, lifetime, bMask);

    public void UpdateSystemTime(float t)
    {
        if (m_BaseWndObject is null)
            return;
        m_LifeTime = t;
        Fade(m_SystemTips);
    }

    public void ShowToUpgrade(uint level, float lifetime, uint rewardId)
    {
        ShutDown();
        OpenUI(OpenUIStyle.None);
        m_ToUpgrade.Shown = true;
        m_LifeTime = lifetime;
        m_Level.Text = ((byte)level).ToString(CultureInfo.InvariantCulture);
        if (rewardId != 0)
            ShowReward(rewardId);
    }

    /// <summary>The new level waits, and its time with it, while something else fills the middle of the screen.</summary>
    public void HoldToUpgrade(bool isHeld)
    {
        if (m_BaseWndObject is not null && HasNewLevel)
            m_ToUpgrade.Shown = !(m_IsHeld = isHeld);
    }

    /// <summary>What a level has brought belongs to the room: it doesn't cover what comes after it.</summary>
    public void CloseToUpgrade()
    {
        if (m_BaseWndObject is null || !HasNewLevel)
            return;
        m_ToUpgrade.Shown = m_IsHeld = false;
        if (!HasToast)
            ShutDown();
    }

    /// <summary>Lost while another tip shows.</summary>
    public void ShowFinishTips(uint id, float lifetime, uint type)
    {
        if (m_BaseWndObject is not null)
            return;
        OpenUI(OpenUIStyle.None);
        m_FinishTips.Shown = true;
        m_LifeTime = lifetime;
        var isTask = type == 2;
        if ((isTask ? FinishedTask((byte)id) : FinishedAchievement((byte)id)) is not { } finished)
            return;
        var icon = isTask ? m_TaskIcon : m_AchivementIcon;
        icon.Node.Shown = true;
        icon.Name = finished.Icon;
        m_FinishName.Text = finished.Name;
        m_FinishTitle.Text = StringTable.Instance.GetString(isTask ? "Task_Finish_Tips" : "Achievement_Finish_Tips");
    }

    public void Update(float delta)
    {
        if (m_BaseWndObject is null || m_IsHeld && !HasToast)
            return;
        var isOver = (m_LifeTime -= delta) <= 0 | Passes(ref m_AnimTime, delta);
        if (Passes(ref m_AnimBtnTime, delta))
            m_Ok.Node.Shown = true;
        if (isOver)
            ShutDown();
    }

    public override void ShutDown()
    {
        (m_AnimTime, m_AnimBtnTime, m_IsHeld) = (0, 0, false);
        base.ShutDown();
    }

    protected override void InitAndBindEvent()
    {
        foreach (var part in m_BaseWndObject!.Children)
            part.Shown = false;
        m_Reward.Shown = m_TaskIcon.Node.Shown = m_AchivementIcon.Node.Shown = false;
        m_Ok.Clicked += () => m_AnimTime = ButtonDelay;
    }

    private static (string Name, string Icon)? FinishedTask(byte id) =>
        FishConfig.Instance.m_TaskInfo.m_TaskStr.TryGetValue(id, out var task) ? (task.TaskName, task.TaskIcon) : null;

    private static (string Name, string Icon)? FinishedAchievement(byte id) =>
        FishConfig.Instance.m_AchievementInfo.m_AchievementStr.TryGetValue(id, out var entry) ? (entry.AchievementName, entry.AchievementIcon) : null;

    /// <summary>Counts down; true once, when the time is up.</summary>
    private static bool Passes(ref float left, float delta)
    {
        if (left <= 0)
            return false;
        left -= delta;
        return left <= 0;
    }

    private void ShowToast(Func<(Node Part, Label Text)> find, string text, float lifetime, bool isMasked)
    {
        if (m_BaseWndObject is null)
        {
            OpenUI(OpenUIStyle.None);
            if (!isMasked && LogicManager.Instance.ActiveLogicType != LogicType.LOGIC_LOGON && m_BaseWndObject is { } window)
                WndManager.Instance.Push(window);
        }
        var (part, label) = find();
        part.Shown = true;
        m_LifeTime = lifetime;
        label.Text = text;
        Fade(part);
    }

    /// <summary>Readable at first, gone at the end.</summary>
    private void Fade(Node part) => part.Stage?.Motions.Alpha(part, 1, 0, m_LifeTime, new(Ease.In));

    private void ShowReward(uint rewardId)
    {
        if (FishConfig.Instance.GetRewardOnceByID((ushort)rewardId) is not { } reward)
        {
            LogMgr.Log("null");
            return;
        }
        // Only a cannon for a while needs words: gold and cards are seen where they go.
        foreach (var grant in reward.RewardItemVec.Where(static grant => grant.LastMin > 0))
        {
            if (!FishConfig.Instance.m_ItemInfo.m_ItemMap.TryGetValue(grant.ItemID, out var item))
                continue;
            if (GlobalHallUIMgr.Instance.OwnsForGood((ushort)grant.ItemID))
                return;
            m_ToUpgrade.Place += new System.Numerics.Vector3(0, 60, 0);
            (m_LifeTime, m_AnimTime, m_AnimBtnTime) = (RewardSeconds, 0, ButtonDelay);
            m_Reward.Shown = true;
            m_Ok.Node.Shown = false;
            m_RewardIcon.Name = item.ItemIcon;
            m_RewardText.Text = StringTable.Instance.GetString("LimitTime_Launcher_Tips").Replace("@", grant.LastMin.ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal);
            return;
        }
    }
}
