/*
 * Supplies GoalTab with the daily tasks: their texts and rewards from the configuration, their
 * progress and collected state from the task manager. The base class does the listing, sorting and
 * row filling. News of the whole set or of a finished task rebuilds the list, while other news of
 * a single task updates it through UpdateProgress.
 */
using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Goals;

/// <summary>Lists the daily tasks.</summary>
public sealed class HallLoginUI_Task : GoalTab
{
    public HallLoginUI_Task(Node tab)
        : base(tab)
    {
        News.Instance.Hear<tagTaskChangeEvent>(tab, _ => UpdateList());
        News.Instance.Hear<tagOnceTaskChangeEvent>(tab, e => UpdateProgress(e.pTaskID));
        // A finished task gets a full rebuild, because only UpdateList sorts and so moves it up
        // among the completed ones.
        News.Instance.Hear<tagOnceTaskEventFinishEvent>(tab, _ => UpdateList());
        UpdateList();
    }

    protected override IReadOnlyDictionary<byte, Goal>? Goals => Tasks.GetTaskArray();

    private static RoleTaskManager Tasks => PlayerRole.Instance.TaskManager;

    protected override string FormatValue(uint value) => value.ToString(CultureInfo.InvariantCulture);

    protected override (string Name, string Text, string Icon) TextsOf(byte id)
    {
        // A task without texts gives three null strings.
        if (!FishConfig.Instance.m_TaskInfo.m_TaskStr.TryGetValue(id, out var texts))
            return default;
        return (texts.TaskName, texts.TaskDec, texts.TaskIcon);
    }

    protected override ushort RewardIDOf(byte id) =>
        FishConfig.Instance.m_TaskInfo.m_TaskMap.GetValueOrDefault(id)?.RewardID ?? 0;

    /// <summary>
    /// UpdateProgress asks this when a listed task has disappeared, to tell a collected reward,
    /// which it shows, from a plain removal.
    /// </summary>
    protected override bool IsRewardTaken(byte id) => Tasks.GetTaskIsFinish(id);

    protected override void ClaimReward(byte id) => Tasks.GetTaskReward(id);

    /// <summary>Shows a task's reward. If it has several items, only the last one is shown.</summary>
    protected override void ShowReward(Node row, tagRewardOnce reward)
    {
        // Each known item overwrites the icon and amount of the one before, and items missing from
        // the configuration are skipped. With items A, B and an unknown C, the row ends up showing
        // B.
        foreach (var grant in reward.RewardItemVec)
            if (FishConfig.Instance.m_ItemInfo.m_ItemMap.TryGetValue(grant.ItemID, out var item))
            {
                row.SetSprite("Gold/Icon", item.ItemIcon);
                row.SetText("Gold", Utility.NumberToStr(grant.ItemSum));
            }
    }
}
