using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Goals;

/// <summary>
/// A list of goals. Completed ones come first, with a button that collects the reward; the button of the others leads
/// to the fish rooms. Rows keep their order until the whole list is rebuilt, so that none slips away under the player's
/// finger.
/// </summary>
public abstract class GoalTab
{
    private const string Blue = "button-blue";
    private const string Yellow = "button-orange";

    [At("Scroll")] private readonly ScrollArea m_Scroll = null!;
    [At("Scroll/Grid")] private readonly Grid m_Grid = null!;
    [At("HaveNone")] private readonly Node m_HaveNone = null!;
    [At("HaveNone/Label")] private readonly Label m_WhyNone = null!;
    private readonly List<byte> m_ListedIDs = [];
    private readonly string m_NoneText;

    protected GoalTab(Node tab)
    {
        Lookup.Bind(this, tab);
        m_NoneText = m_WhyNone.Text;
        m_WhyNone.Text = StringTable.Instance.GetString("Waiting");
        m_HaveNone.Shown = true;
        News.Instance.Hear<tagRoleChangeEvent>(tab, _ => UpdateSummary());
        tab.Stage!.Schedule.Run(tab, RequestGoals());
    }

    /// <summary>
    /// The player's current goals by ID, without those whose reward he has collected; null until the hall has sent
    /// them.
    /// </summary>
    protected abstract IReadOnlyDictionary<byte, Goal>? Goals { get; }

    /// <summary>Rebuilds the whole list.</summary>
    public void UpdateList()
    {
        UpdateSummary();
        if (Goals is not { } goals)
            return;
        var listed = goals.Values.Where(goal => RewardOf(goal.ID) is not null);
        m_ListedIDs.Clear();
        foreach (var goal in listed.OrderByDescending(static goal => goal.IsFinished))
            m_ListedIDs.Add(goal.ID);
        ShowRows();
        m_Scroll.Position = 0;
    }

    /// <summary>
    /// Handles a goal that has made progress, was added or was removed. If it was removed because its reward was
    /// collected, shows the reward.
    /// </summary>
    public void UpdateProgress(byte id)
    {
        if (Goals is not { } goals)
            return;
        if (goals.ContainsKey(id))
        {
            if (m_ListedIDs.Contains(id))
                ShowRows();
            else
                UpdateList();
            return;
        }
        var wasListed = m_ListedIDs.Remove(id);
        if (wasListed && IsRewardTaken(id))
            Rewards.Show(RewardIDOf(id), TipBox_0_ZiTi.Mission);
        ShowRows();
        if (wasListed)
            m_Grid.Node.Settle();
    }

    protected abstract string FormatValue(uint value);
    protected abstract (string Name, string Text, string Icon) TextsOf(byte id);
    protected abstract ushort RewardIDOf(byte id);
    protected abstract bool IsRewardTaken(byte id);
    protected abstract void ClaimReward(byte id);
    protected abstract void ShowReward(Node row, tagRewardOnce reward);

    protected virtual void UpdateSummary() { }

    protected tagRewardOnce? RewardOf(byte id) => FishConfig.Instance.GetRewardOnceByID(RewardIDOf(id));

    protected void FillList<T>(IReadOnlyList<T> rows, Action<Node, T> show)
    {
        m_Grid.Fill(rows, show);
        m_HaveNone.Shown = rows.Count == 0;
        m_WhyNone.Text = m_NoneText;
    }

    /// <summary>Fills the parts that all rows have in common, whether or not the goal's reward was collected.</summary>
    protected void ShowGoal(Node row, byte id, uint value, uint finish)
    {
        var (name, text, icon) = TextsOf(id);
        row.SetText("Name", name);
        row.SetText("Text", text);
        row.SetSprite("Icon", icon);
        // A goal can be exceeded, but the row shows no more than its end.
        var reached = Math.Min(value, finish);
        var progress = finish == 0 ? 1 : reached / (float)finish;
        row.SetText("Slider/Label", $"{FormatValue(reached)}/{FormatValue(finish)}");
        row.At("Slider").Need<Gauge>().Value = progress;
        ShowReward(row, RewardOf(id)!);
    }

    /// <summary>
    /// Reads <see cref="Goals"/> every second until they have arrived: reading them also requests them, again if there
    /// was no reply.
    /// </summary>
    private IEnumerable<Wait> RequestGoals()
    {
        do yield return Wait.Seconds(1);
        while (Goals is null);
    }

    private static void GoFishing()
    {
        GlobalHallUIMgr.Instance.CloseShareDay();
        HallRunTimeInfo.Instance.Login_UI?.ChangeHallWind(Hall_State.Hall_SelectRoom);
    }

    private void ShowRows()
    {
        var goals = m_ListedIDs.Select(id => Goals!.GetValueOrDefault(id)).OfType<Goal>();
        FillList([.. goals], ShowRow);
    }

    private void ShowRow(Node row, Goal goal)
    {
        ShowGoal(row, goal.ID, goal.Value, goal.Finish);
        row.At("Done").Shown = false;
        var button = row.At("Go").Need<PushButton>();
        button.Node.Shown = true;
        if (goal.IsFinished)
        {
            button.Look = Yellow;
            row.SetText("Go/Label", StringTable.Instance.GetString("FriendSysWidget5_Tag8"));
            button.OnClick(() => ClaimReward(goal.ID));
        }
        else
        {
            button.Look = Blue;
            row.SetText("Go/Label", StringTable.Instance.GetString("To"));
            button.OnClick(GoFishing);
        }
    }
}
