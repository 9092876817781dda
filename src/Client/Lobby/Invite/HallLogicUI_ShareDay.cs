using Dorvane.Client.Config;
using Dorvane.Client.Lobby.Goals;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Invite;

/// <summary>
/// Rewards for daily tasks, for achievements and for sharing the game, and a refund of part of the gold that the player
/// has spent on shots.
/// </summary>
[Layout("ExtraRes/UI/Predab/", "ShareDay")]
public sealed class HallLogicUI_ShareDay : BaseWnd
{
    private const int TaskTab = 2;

    [At("0")] private readonly Node m_Btns = null!;
    [At("0/Close")] private readonly PushButton m_Close = null!;
    [At("ConsumeReward")] private readonly Node m_ConsumePage = null!;
    [At("ConsumeReward/CanUse")] private readonly Label m_CanUse = null!;
    [At("ConsumeReward/CurActivty")] private readonly Label m_CurActivty = null!;
    [At("ConsumeReward/taketip")] private readonly Label m_ActivyRewardtaketip = null!;
    [At("ConsumeReward/Exchange")] private readonly PushButton m_Exchange = null!;
    [At("ShareDay")] private readonly Node m_SharePage = null!;
    [At("ShareDay/ShareTip")] private readonly Label m_ShareTip = null!;
    [At("ShareDay/FriendBtn")] private readonly PushButton m_Friend = null!;
    [At("ShareDay/CircleBtn")] private readonly PushButton m_Circle = null!;
    [At("Goals")] private readonly Node m_TaskPage = null!;
    [At("Goals/Task")] private readonly Node m_TaskList = null!;
    [At("Goals/achievement")] private readonly Node m_AchievementList = null!;

    protected override bool IsPopUp => true;

    private static PlayerRole Player => PlayerRole.Instance;

    /// <summary>Gold that the player can still get back as a refund. He can collect it once a day.</summary>
    private static long RefundLeft
    {
        get
        {
            if (Player.RoleGameData.GetRoleGameData() is not { } data)
                return 0;
            return data.nConsumeReward - data.nConsumeRewardUsed;
        }
    }

    private static bool IsRefundedToday
    {
        get
        {
            if (Player.RoleGameData.GetRoleGameData() is not { tConsumeRewardUsedTime: > 0 } data)
                return false;
            var lastUse = SystemTime.Instance.GetDateTimeByTotalSec(data.tConsumeRewardUsedTime);
            return GameDay.Now.HasSeen(lastUse);
        }
    }

    /// <summary>Whether a refund or the reward of a task or achievement can be collected.</summary>
    public static bool IsShowShareDay()
    {
        if (RefundLeft > 0 && !IsRefundedToday)
            return true;
        return HasFinished(Player.AchievementManager.GetAchievementArray())
            || HasFinished(Player.TaskManager.GetTaskArray());
    }

    private static bool HasFinished(IReadOnlyDictionary<byte, Goal>? goals) =>
        goals?.Values.Any(static goal => goal.IsFinished) == true;

    protected override void InitAndBindEvent()
    {
        var shareReward = Utility.NumberToStr(FishConfig.Instance.m_ShareConfig.ShareReward);
        m_ShareTip.Text = StringTable.Instance.GetString("ShareTip", shareReward);
        m_Close.Clicked += OnClose;
        m_Friend.Clicked += static () => GameLink.Share("GameID", isForAll: false);
        m_Circle.Clicked += static () => GameLink.Share("GameID", isForAll: true);
        m_Exchange.Clicked += TakeRefund;
        _ = new HallLoginUI_Task(m_TaskList);
        _ = new HallLoginUI_Achievement(m_AchievementList);
        m_Btns.At("ConsumeReward").Shown = ServerSetting.Instance.IsShowSystem(GameSystem.ConsumeReward);
        // The first child is the close button.
        _ = new Tabs(m_Btns.Children.Skip(1), m_ConsumePage, m_SharePage, m_TaskPage) { Chosen = TaskTab };

        // Requests the game data again: only the hall knows how much the player's latest shots have added to the
        // refund.
        Player.RoleGameData.OnClear();
        Follow<tagGameDataChangeEvent>(SetConsumeReward);
        m_BaseWndObject!.Stage!.Schedule.Run(m_BaseWndObject, UpdateEverySecond());
    }

    private void TakeRefund()
    {
        var isSent = Player.RolePromoter.SendConsumeRewardUse();
        m_Exchange.Await<LC_Pkt_ConsumeRewardUse>(isSent);
    }

    private void SetConsumeReward()
    {
        var refund = RefundLeft;
        var amount = Utility.NumberToStr(refund);
        m_CurActivty.Text = amount;
        m_CanUse.Text = amount;
        m_Exchange.IsEnabled = refund > 0 && !IsRefundedToday;
        if (!IsRefundedToday)
        {
            m_ActivyRewardtaketip.Text = StringTable.Instance.GetString("ShareDay_ActivyReward_Tag2");
            return;
        }
        var left = GameDay.Now.NextRefresh - SystemTime.Instance.GetSystemDateTime;
        m_ActivyRewardtaketip.Text = StringTable.Instance.GetString(
            "Redemption_Time", left.Days, left.Hours, left.Minutes
        );
    }

    /// <summary>Updates the refund every second, since the next day may begin while the window is open.</summary>
    private IEnumerable<Wait> UpdateEverySecond()
    {
        while (true)
        {
            yield return Wait.Seconds(1);
            SetConsumeReward();
        }
    }
}
