/*
 * Shows achievements in two tabs that share the grid of GoalTab: the running ones, listed by the
 * base class, and those whose reward was collected, listed here. The base constructor binds the
 * nodes and starts asking for the goals; this constructor then adds the tabs and the listeners and
 * makes a first attempt at the list. News of the whole set returns to the first tab and rebuilds
 * it, while news of one achievement updates the open tab. Points and rank are refreshed through
 * UpdateSummary, which the base class calls.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Goals;

/// <summary>
/// Lists the player's running achievements and those whose reward he has collected, and shows his points and rank.
/// </summary>
public sealed class HallLoginUI_Achievement : GoalTab
{
    /// <summary>
    /// The index that stands for a player outside the ranking.
    /// </summary>
    private const uint Unranked = uint.MaxValue;

    [At("Points")] private readonly Label m_Points = null!;
    [At("Rank")] private readonly Label m_Rank = null!;
    [At("Tabs")] private readonly Node m_TabNodes = null!;
    private readonly Tabs m_AchieveBtns;

    public HallLoginUI_Achievement(Node tab)
        : base(tab)
    {
        // The base constructor has already bound m_TabNodes, so its children can be used here.
        m_AchieveBtns = new(m_TabNodes.Children);
        m_AchieveBtns.Changed += _ => UpdateChosenTab();
        News.Instance.Hear<tagAchievementChangeEvent>(tab, _ =>
        {
            m_AchieveBtns.Chosen = 0;
            UpdateList();
        });
        News.Instance.Hear<tagOnceAchievementChangeEvent>(tab, e =>
        {
            // The running list handles one changed ID in place and keeps its row order. The
            // collected list has no such step and is filled anew, because a newly collected reward
            // can add one row and displace the step before it.
            if (IsRunningTab)
                UpdateProgress(e.pAchievement);
            else
                UpdateChosenTab();
        });
        // If the goals have not arrived, this updates only the summary and leaves the waiting text
        // in place.
        UpdateList();
    }

    /// <summary>
    /// Null until the hall has answered. The base class polls this property, and reading it also
    /// requests the data.
    /// </summary>
    protected override IReadOnlyDictionary<byte, Goal>? Goals =>
        PlayerRole.Instance.AchievementManager.GetAchievementArray();

    /// <summary>Whether the first tab is open, which lists the running achievements.</summary>
    private bool IsRunningTab => m_AchieveBtns.Chosen == 0;

    private static RoleMe Me => PlayerRole.Instance.RoleMe;

    private static tagAchievementMap Config => FishConfig.Instance.m_AchievementInfo;

    protected override string FormatValue(uint value) => Utility.NumberToStr(value);

    protected override (string Name, string Text, string Icon) TextsOf(byte id)
    {
        // An ID without texts gives three null strings.
        if (!Config.m_AchievementStr.TryGetValue(id, out var texts))
            return default;
        return (texts.AchievementName, texts.AchievementDec, texts.AchievementIcon);
    }

    /// <summary>
    /// An unknown ID gives 0. The lists leave out achievements for which RewardOf finds no reward.
    /// </summary>
    protected override ushort RewardIDOf(byte id) => Config.m_AchievementMap.GetValueOrDefault(id)?.RewardID ?? 0;

    protected override bool IsRewardTaken(byte id) => int256Function.GetBitStates(Me.GetAchievementStates(), id);

    protected override void ClaimReward(byte id) => PlayerRole.Instance.AchievementManager.GetAchievementReward(id);

    /// <summary>
    /// Points carry an amount, while a title is only noted as present. A reward without points
    /// still shows the label with 0.
    /// </summary>
    protected override void ShowReward(Node row, tagRewardOnce reward)
    {
        var points = 0u;
        var hasTitle = false;
        foreach (var item in reward.RewardItemVec)
        {
            var kind = FishConfig.Instance.m_ItemInfo.m_ItemMap.GetValueOrDefault(item.ItemID)?.ItemTypeID;
            if (kind == EItemType.IT_AchievementPoint)
                points = item.ItemSum;
            else if (kind == EItemType.IT_Title)
                hasTitle = true;
        }
        row.SetText("Points", StringTable.Instance.GetString("Achievement_Points") + points);
        row.At("HaveName").Shown = hasTitle;
        row.OnClick("BtnReward", () => GlobalHallUIMgr.Instance.PreviewRewardWnd(reward.RewardID));
    }

    protected override void UpdateSummary()
    {
        var texts = StringTable.Instance;
        // The index counts from 0, so index 0 is shown as rank 1. For Unranked that text is
        // replaced by the size of the ranking followed by a phrase from the string table.
        var index = Me.GetAchievementIndex();
        var lastRank = FishConfig.Instance.m_SystemConfig.AchievementRankSum;
        var rank = $"{index + 1}";
        if (index == Unranked)
            rank = lastRank + texts.GetString("Achievement_Rankings_after");
        m_Points.Text = texts.GetString("Achievement_Points_1") + Me.GetAchievementPoint();
        m_Rank.Text = texts.GetString("Achievement_Rankings") + rank;
    }

    private void UpdateChosenTab()
    {
        if (IsRunningTab)
            UpdateList();
        else
            UpdateFinishAchievementDate();
    }

    /// <summary>
    /// Lists the achievements whose reward was collected. Of a chain, only the highest step is shown.
    /// </summary>
    private void UpdateFinishAchievementDate()
    {
        var finished = Config.m_AchievementMap.Values.Where(IsHighestTakenStep);
        FillList([.. finished], (row, achievement) =>
        {
            // A collected achievement counts as fulfilled, so its end value serves as both value
            // and finish and the gauge is full.
            var value = achievement.AchievementEventInfo.FinishValue;
            ShowGoal(row, achievement.AchievementID, value, finish: value);
            // ShowRow fills the same grid with the opposite setting. Both set Go and Done
            // explicitly, so a row used by the other tab before does not keep the wrong one.
            row.At("Go").Shown = false;
            row.At("Done").Shown = true;
        });
    }

    private bool IsHighestTakenStep(tagAchievementConfig achievement)
    {
        // The reward must exist because ShowGoal passes it on without a null check.
        if (!IsRewardTaken(achievement.AchievementID) || RewardOf(achievement.AchievementID) is null)
            return false;
        // The next step of the chain; 0 if this is the last one.
        var nextID = achievement.UpperAchievementID;
        // In a chain 5, 6, 7 with the rewards of 5 and 6 collected, 5 is dropped because 6 is
        // taken, and 6 is listed because 7 is not. Only the direct successor is looked at, which
        // relies on the steps being collected in order.
        return nextID == 0 || !IsRewardTaken(nextID);
    }
}
