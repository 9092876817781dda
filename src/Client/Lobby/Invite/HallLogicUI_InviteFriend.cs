/*
 * Builds the invitation window in two steps: the fixed rules of each task come from the
 * configuration as soon as it opens, and the player's own rewards follow when the hall answers.
 * InitAndBindEvent fills the rules, shows an empty reward panel, subscribes to InviteReward and
 * then sends the request. UpdateRewardPanel redraws the totals and the list of friends from each
 * such event. The rules, the totals and the list all read a task's items through ItemsOf, so a
 * task number means the same reward in all three.
 */
using System.Globalization;
using System.Text;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Invite;

/// <summary>
/// Lets the player invite friends and collect the rewards for them, and lists what each friend has earned him.
/// </summary>
[Layout("ExtraRes/UI/Predab/", "InviteFriend")]
public sealed class HallLogicUI_InviteFriend : BaseWnd
{
    private const uint GoldItem = 101;
    private const uint MedalItem = 200;
    /// <summary>
    /// Gold is written in units of this size, both in the totals and in the friends' lines.
    /// </summary>
    private const uint TenThousand = 10_000;

    [At("Close")] private readonly PushButton m_Close = null!;
    [At("ShareDay/FriendBtn")] private readonly PushButton m_Friend = null!;
    [At("ShareDay/CircleBtn")] private readonly PushButton m_Circle = null!;
    [At("RewardPanel/TakeReward")] private readonly PushButton m_Take = null!;
    [At("RewardPanel/Globel")] private readonly Label m_Globel = null!;
    [At("RewardPanel/Medal")] private readonly Label m_Medal = null!;
    [At("RewardPanel/RewardMessageView/Grid")] private readonly Grid m_RewardMessageView = null!;
    /// <summary>
    /// The index in this array is the task number, which also selects the reward in the
    /// configuration and the text of the rule.
    /// </summary>
    [At("RewardRulePanel/InviteTaskRule_{0}", 4)] private readonly Node[] m_Rules = null!;

    protected override bool IsPopUp => true;

    private static FishInviteConfig Config => FishConfig.Instance.m_fishInviteConfig;

    private static RolePromoter Invited => PlayerRole.Instance.RolePromoter;

    protected override void InitAndBindEvent()
    {
        m_Close.Clicked += OnClose;
        m_Friend.Clicked += static () => GameLink.Share("gameID", isForAll: false);
        m_Circle.Clicked += static () => GameLink.Share("gameID", isForAll: true);
        // The click only sends the request. The totals and the button stay as they are until
        // another InviteReward arrives.
        m_Take.Clicked += static () => Invited.SendTakeInviteReward();
        for (var task = 0; task < m_Rules.Length; task++)
            ShowRule(m_Rules[task], task);
        // Shows no rewards until the hall has sent them.
        var noReward = new InviteReward(Waiting: [], Invited: []);
        // With both arrays empty, the sums are 0, the take button is disabled and the list holds
        // only the general tip.
        UpdateRewardPanel(noReward);
        // Subscribes before the request below goes out, so that the answer finds a listener.
        Hear<InviteReward>(UpdateRewardPanel);
        Invited.SendLoadInviteReward();
    }

    private static void ShowRule(Node rule, int task)
    {
        var (gold, medals) = WorthOf(task);
        rule.SetText("Label", StringTable.Instance.GetString($"InviteTaskRule_{task}"));
        rule.SetText("Globel", WriteGold(gold));
        rule.SetText("Medal", WriteMedals(medals));
        // A task that pays no red packets hides both the number and its icon instead of showing a
        // zero.
        rule.At("Medal").Shown = medals > 0;
        rule.At("MedalIcon").Shown = medals > 0;
    }

    /// <summary>Returns the items that one task pays.</summary>
    private static IReadOnlyList<tagItemOnce> ItemsOf(int task)
    {
        // A task without an entry in the configuration, or with a reward ID that isn't found,
        // counts as paying nothing, so callers need no null check.
        if (task >= Config.InviteTaskReward.Count)
            return [];
        var reward = FishConfig.Instance.GetRewardOnceByID(Config.InviteTaskReward[task]);
        return reward?.RewardItemVec ?? [];
    }

    /// <summary>Gold and red packets that one task pays. Other items of its reward aren't shown.</summary>
    private static (ulong Gold, ulong Medals) WorthOf(int task)
    {
        // An item that occurs more than once in a reward is added up. The sums are 64 bits wide
        // because UpdateRewardPanel multiplies them by the number of rewards.
        var gold = 0ul;
        var medals = 0ul;
        foreach (var item in ItemsOf(task))
            if (item.ItemID == GoldItem)
                gold += item.ItemSum;
            else if (item.ItemID == MedalItem)
                medals += item.ItemSum;
        return (gold, medals);
    }

    /// <summary>
    /// Integer division drops the rest: 25,000 gold is written as 2 and 9,999 as 0, followed by the
    /// unit's text.
    /// </summary>
    private static string WriteGold(ulong gold) => gold / TenThousand + StringTable.Instance.GetString("Million");

    /// <summary>
    /// The formatter takes 32 bits, so a larger total is held at the highest uint; a plain cast
    /// would wrap round to a small number.
    /// </summary>
    private static string WriteMedals(ulong medals) => Utility.GetMedalNumShow1((uint)Math.Min(medals, uint.MaxValue));

    private void UpdateRewardPanel(InviteReward reward)
    {
        var gold = 0ul;
        var medals = 0ul;
        for (var task = 0; task < reward.Waiting.Length; task++)
        {
            // The position in Waiting is the task number and the value is how many of its rewards
            // wait. With 3 rewards of 20,000 gold each, the task adds 60,000, which is written as
            // 6.
            var rewardCount = reward.Waiting[task];
            var worth = WorthOf(task);
            gold += worth.Gold * rewardCount;
            medals += worth.Medals * rewardCount;
        }
        m_Globel.Text = WriteGold(gold);
        m_Medal.Text = WriteMedals(medals);
        m_Take.IsEnabled = gold + medals > 0;
        List<string> lines = [StringTable.Instance.GetString("InviteTask_SystemTip", Config.MaxInvitee)];
        // Leaves out friends whose task number has no rule in the window, which is 4 or higher,
        // since LineOf builds a text key from that number.
        foreach (var friend in reward.Invited)
            if (friend.byTaskType < m_Rules.Length)
                lines.Add(LineOf(friend));
        m_RewardMessageView.Fill(lines, static (row, line) => row.SetText("Message", line));
    }

    /// <summary>Returns a line that says what the player gets for a friend.</summary>
    private static string LineOf(tagInviteeInfo friend)
    {
        var texts = StringTable.Instance;
        var worth = new StringBuilder();
        // Each item adds its own piece of text in the order of the configuration. Unlike the
        // totals, this is the worth of a single reward, and red packets with a sum of 0 are left
        // out.
        foreach (var item in ItemsOf(friend.byTaskType))
            if (item.ItemID == GoldItem)
                worth.Append(texts.GetString("Invite_Gold", item.ItemSum / TenThousand));
            else if (item is { ItemID: MedalItem, ItemSum: > 0 })
                worth.Append(texts.GetString("Invite_Medals", WriteMedals(item.ItemSum)));
        var time = SystemTime.Instance.GetDateTimeByTotalSec(friend.nTimeCreate);
        // The invariant culture keeps the separators and the calendar the same on every device.
        var date = time.ToString("yyyy/MM/dd HH:mm", CultureInfo.InvariantCulture);
        return texts.GetString($"InviteTask_{friend.byTaskType}", date + "\n", friend.szNickName, worth);
    }
}
