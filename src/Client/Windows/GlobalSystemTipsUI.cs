using System.Numerics;
using Dorvane.Client.Config;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Windows;

/// <summary>
/// The window for all short tips: texts that fade out, a new level, and finished tasks and achievements. It closes by
/// itself. A new tip replaces one that the player has already seen. Tips that had to wait for other messages are shown
/// one after the other.
/// </summary>
[Layout("ExtraRes/UI/Predab/", "SystemTips_Dlg")]
public sealed partial class GlobalSystemTipsUI : BaseWnd
{
    /// <summary>
    /// Seconds for which the reward of a new level stays, and seconds until its button appears, and until the reward
    /// closes after a click.
    /// </summary>
    private const float RewardSeconds = 30;
    private const float ButtonDelay = 0.5f;

    private const float FadeSeconds = 0.4f;
    private const float PopSeconds = 0.35f;

    /// <summary>
    /// Extra width of a text's background on both sides together, and the greatest width of the background.
    /// </summary>
    private const float Margin = 72;
    private const float Widest = 560;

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

    /// <summary>
    /// Texts and finished tasks or achievements. The first one is visible, or waits for other messages to end.
    /// </summary>
    private readonly List<Saying> m_Tips = [];

    /// <summary>The part of the window that shows the first tip; null if there is none.</summary>
    private Node? m_TipPart;

    private bool m_HasNewLevel;
    private bool m_HoldsCannon;
    private bool m_IsSeen;

    /// <summary>
    /// Seconds until the new level itself disappears, and seconds for which its part of the window stays, with the
    /// reward below it.
    /// </summary>
    private float m_SecondsOfLevel;
    private float m_SecondsOfLevelPart;

    /// <summary>Seconds for which the visible tip or level still stays.</summary>
    private float m_LifeTime;

    /// <summary>
    /// Seconds until the reward of a new level closes after a click, and until its button appears; 0 if neither is due.
    /// </summary>
    private float m_SecondsToClose;
    private float m_SecondsToButton;

    protected override PanleLayer Layer => PanleLayer.SystemTips;

    /// <summary>
    /// True if a more important message hides a new level that the player hasn't seen to the end, or its reward.
    /// </summary>
    private bool IsLevelWaiting
    {
        get
        {
            var isLevelHidden = m_HasNewLevel && !m_ToUpgrade.Shown;
            var hasMoreToShow = m_SecondsOfLevel > 0 || m_Reward.Shown;
            return isLevelHidden && hasMoreToShow;
        }
    }

    /// <summary>None, because each part of the window waits for other messages by itself.</summary>
    protected override Speaker Speaker => Speaker.None;

    /// <param name="Text">The text of the tip. A second tip with the same text is not added.</param>
    /// <param name="Show">Fills the part of the window that belongs to the tip, and returns it.</param>
    /// <param name="Seconds">How long the tip is shown.</param>
    /// <param name="HoldsCannon">True if the player can't fire his cannon by hand while the tip is shown.</param>
    /// <param name="IsUrgent">True if the tip doesn't wait for other messages.</param>
    private sealed record Saying(
        string Text,
        Func<Node> Show,
        float Seconds,
        bool HoldsCannon = false,
        bool IsUrgent = false
    );

    /// <summary>
    /// Shows a text for some seconds. If <paramref name="bMask"/> is false, the player can't fire his cannon by hand in
    /// the meantime.
    /// </summary>
    public void ShowSystemTips(string describe, float lifetime, bool bMask)
    {
        AddTip(new(describe, Show, lifetime, HoldsCannon: !bMask));

        Node Show() => ShowText(describe);
    }

    /// <summary>Like <see cref="ShowSystemTips"/>, but at the position for the card table.</summary>
    public void ShowBrollaTips(string describe, float lifetime, bool bMask)
    {
        AddTip(new(describe, Show, lifetime, HoldsCannon: !bMask));

        Node Show() => ShowToast(m_BrollaTips, m_BrollaText, describe);
    }

    /// <summary>
    /// Shows a text without waiting for other messages, because the game is interrupted, for example by a lost
    /// connection.
    /// </summary>
    public void ShowUrgentTips(string describe, float lifetime)
    {
        AddTip(new(describe, Show, lifetime, HoldsCannon: true, IsUrgent: true));

        Node Show() => ShowText(describe);
    }

    /// <summary>Sets how many more seconds an urgent tip stays. Other tips are not affected.</summary>
    public void UpdateSystemTime(float t)
    {
        if (m_Tips is [{ IsUrgent: true }, ..])
            m_LifeTime = t;
    }

    /// <summary>
    /// Shows that a task (type 2) or an achievement (any other type) is finished. Does nothing while another tip is
    /// visible.
    /// </summary>
    public void ShowFinishTips(uint id, float lifetime, uint type)
    {
        var isTipShown = m_TipPart is { Shown: true };
        var isLevelShown = m_HasNewLevel && m_ToUpgrade.Shown;
        if (isTipShown || isLevelShown)
            return;

        var isTask = type == 2;
        var goal = isTask ? FinishedTask((byte)id) : FinishedAchievement((byte)id);
        if (goal is null)
            return;
        var (name, icon) = goal.Value;
        AddTip(new(name, Show, lifetime));

        Node Show() => ShowGoal(isTask, name, icon);
    }

    public void Update(float delta)
    {
        if (m_BaseWndObject is null)
            return;
        delta = Utility.Seen(delta);
        TakeTurns();
        if (m_ToUpgrade.Shown)
            UpdateLevel(delta);

        // While a tip or a level is hidden by a more important message, its time doesn't run.
        var currentPart = m_TipPart ?? m_ToUpgrade;
        if (!currentPart.Shown)
            return;
        m_LifeTime -= delta;
        m_TipPart?.Alpha = Math.Clamp(m_LifeTime / FadeSeconds, 0, 1);
        if (m_LifeTime <= 0)
            EndFirstTip();
    }

    public override void ShutDown()
    {
        m_Tips.Clear();
        m_SecondsToClose = 0;
        m_SecondsToButton = 0;
        m_TipPart = null;
        m_HasNewLevel = false;
        m_HoldsCannon = false;
        m_IsSeen = false;
        base.ShutDown();
    }

    protected override void InitAndBindEvent()
    {
        foreach (var part in m_BaseWndObject!.Children)
            part.Shown = false;
        m_Reward.Shown = false;
        m_TaskIcon.Node.Shown = false;
        m_AchivementIcon.Node.Shown = false;
        m_Ok.Clicked += () => m_SecondsToClose = ButtonDelay;
    }

    private static (string Name, string Icon)? FinishedTask(byte id) =>
        FishConfig.Instance.m_TaskInfo.m_TaskStr.TryGetValue(id, out var task) ? (task.TaskName, task.TaskIcon) : null;

    private static (string Name, string Icon)? FinishedAchievement(byte id) =>
        FishConfig.Instance.m_AchievementInfo.m_AchievementStr.TryGetValue(id, out var entry)
            ? (entry.AchievementName, entry.AchievementIcon)
            : null;

    private Node ShowGoal(bool isTask, string name, string icon)
    {
        m_TaskIcon.Node.Shown = false;
        m_AchivementIcon.Node.Shown = false;
        var sprite = isTask ? m_TaskIcon : m_AchivementIcon;
        sprite.Node.Shown = true;
        sprite.Name = icon;
        m_FinishName.Text = name;
        m_FinishTitle.Text = StringTable.Instance.GetString(isTask ? "Task_Finish_Tips" : "Achievement_Finish_Tips");
        return m_FinishTips;
    }

    private Node ShowText(string text) => ShowToast(m_SystemTips, m_SystemText, text);

    private static Node ShowToast(Node part, Label label, string text)
    {
        label.Text = text;
        var plate = part.Need<Sprite>();
        var width = Math.Min(label.TextSize.X + Margin, Widest);
        plate.Size = plate.Size with { X = width };
        return part;
    }

    private void AddTip(Saying tip)
    {
        // An urgent tip replaces the current one. Any other tip does so only if the current one isn't urgent and no
        // others are waiting. A tip that the player hasn't seen yet is never replaced.
        var mayReplace = tip.IsUrgent || m_Tips is [{ IsUrgent: false }];
        if (m_IsSeen && mayReplace)
            m_Tips.RemoveAt(0);
        if (m_Tips.Exists(other => other.Text == tip.Text))
            return;
        m_Tips.Insert(tip.IsUrgent ? 0 : m_Tips.Count, tip);
        if (m_Tips[0] == tip)
            ShowFirstTip();
    }

    /// <summary>Shows the first tip. Only a tip that opens the window can stop the player from firing.</summary>
    private void ShowFirstTip()
    {
        var tip = m_Tips[0];
        if (m_BaseWndObject is null)
        {
            OpenUI(OpenUIStyle.None);
            m_HoldsCannon = tip.HoldsCannon && LogicManager.Instance.ActiveLogicType != LogicType.LOGIC_LOGON;
        }
        m_TipPart?.Shown = false;
        m_TipPart = tip.Show();
        m_LifeTime = tip.Seconds;
        m_IsSeen = false;
        m_TipPart.Alpha = 1;
        TakeTurns();
    }

    /// <summary>
    /// Hides each part of the window while a more important message is visible. Its time doesn't run then.
    /// </summary>
    private void TakeTurns()
    {
        var wasLevelShown = m_ToUpgrade.Shown;
        m_ToUpgrade.Shown = m_HasNewLevel && Speakers.Instance.MaySpeak(Speaker.Level);
        if (m_ToUpgrade.Shown && !wasLevelShown)
        {
            var motions = m_ToUpgrade.Stage!.Motions;
            motions.Scale(m_ToUpgrade, from: new(0.3f), to: Vector3.One, PopSeconds, new MotionStyle(Ease.Spring));
        }

        if (m_TipPart is null)
            return;
        m_TipPart.Shown = m_Tips[0].IsUrgent || Speakers.Instance.MaySpeak(Speaker.Tip);
        m_IsSeen |= m_TipPart.Shown;

        // Stops the player from firing by hand, also while the tip is hidden later. Doing so again changes nothing. It
        // ends with the tip: in ShowNextTip, LeaveOnlyLevel or ShutDown.
        if (m_HoldsCannon && m_TipPart.Shown)
            WndManager.Instance.Push(m_BaseWndObject!);
    }

    /// <summary>
    /// Called when the time of the current tip is up, or that of a new level if there is no tip. Shows the next tip.
    /// After the last one the window closes, unless a new level is still waiting to be shown.
    /// </summary>
    private void EndFirstTip()
    {
        if (m_Tips.Count > 1)
            ShowNextTip();
        else if (m_TipPart is { } lastPart && IsLevelWaiting)
            LeaveOnlyLevel(lastPart);
        else
            ShutDown();
    }

    private void ShowNextTip()
    {
        m_Tips.RemoveAt(0);
        // A later tip can only let the player fire again, not stop him.
        m_HoldsCannon &= m_Tips[0].HoldsCannon;
        if (!m_HoldsCannon)
            WndManager.Instance.Pop(m_BaseWndObject);
        ShowFirstTip();
    }

    /// <summary>
    /// Removes the last tip, but keeps the window open for the new level. <see cref="TakeTurns"/> shows the level as
    /// soon as no other message hides it.
    /// </summary>
    private void LeaveOnlyLevel(Node lastTipPart)
    {
        m_Tips.Clear();
        lastTipPart.Shown = false;
        m_TipPart = null;
        m_HoldsCannon = false;
        m_IsSeen = false;
        m_LifeTime = m_SecondsOfLevelPart;
        WndManager.Instance.Pop(m_BaseWndObject);
    }
}
