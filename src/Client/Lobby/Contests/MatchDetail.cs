/*
 * Fills a pop-up window for one contest, with tabs for the prizes, the rules and the ranking of
 * its last game. Show stores the contest's ID and opens the window; InitAndBindEvent then reads
 * the ID to fill the title, the rules text and the prize grid, which come from the configuration.
 * The ranking is filled later, when its tab is chosen, and again when news of a changed ranking
 * for the same contest arrives while that tab is open. Prize rows and ranking rows share ShowCrown
 * and ShowPrize, so a change to either shows in both lists.
 */
using System.Globalization;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Contests;

/// <summary>Shows a contest's prizes, its rules, and the ranking of its last game.</summary>
[Layout("HallRes/", "MatchDetail")]
public sealed class MatchDetail : BaseWnd
{
    /// <summary>
    /// Rules and Ranking are positions in the list of pages given to m_Choice, where the prizes are
    /// 0. They must change together with that order.
    /// </summary>
    private const int Rules = 1;
    private const int Ranking = 2;
    private const uint LastCrown = 3;

    [At("Title")] private readonly Label m_DetailRoomTitle = null!;
    [At("Tabs")] private readonly Node m_Tabs = null!;
    [At("Rewards")] private readonly Node m_Rewards = null!;
    [At("Rewards/Grid")] private readonly Grid m_MatchAwardScrollView = null!;
    [At("Rules")] private readonly Node m_Rules = null!;
    [At("Rules/Label")] private readonly Label m_MatchDetialLabel = null!;
    [At("Ranking")] private readonly Node m_Ranking = null!;
    [At("Ranking/Time")] private readonly Label m_MatchRankTime = null!;
    [At("Ranking/List/Grid")] private readonly Grid m_MatchRankList = null!;
    [At("Ranking/None")] private readonly Node m_None = null!;
    private Tabs m_Choice = null!;

    public byte MatchID { get; private set; } = 1;

    protected override bool IsPopUp => true;

    private static FishConfig Tables => FishConfig.Instance;

    private static RoleMonth Contests => PlayerRole.Instance.MonthManager;

    /// <summary>
    /// The ID is stored before the window opens because InitAndBindEvent and the ranking look
    /// everything up by it.
    /// </summary>
    public void Show(byte match)
    {
        MatchID = match;
        OpenUI(OpenUIStyle.ScaleFade);
    }

    /// <param name="tab">0 for the prizes, 1 for the rules, 2 for the ranking.</param>
    public void Choose(int tab)
    {
        // m_Choice is created in InitAndBindEvent, so a tab can be chosen from outside only after
        // that has run. This method also handles the tabs' Changed event, so a click on the
        // ranking tab refreshes the ranking just as a call does.
        m_Choice.Chosen = tab;
        if (tab == Ranking)
            UpdateMatchRankDate();
    }

    protected override void InitAndBindEvent()
    {
        m_Choice = new(m_Tabs.Children, m_Rewards, m_Rules, m_Ranking);
        m_Choice.Changed += Choose;
        // If the contest has no texts, the labels keep what the layout gave them. Its entry in
        // m_MonthMap is read below without such a check, so that one has to exist.
        if (Tables.m_MatchInfo.m_MonthStr.TryGetValue(MatchID, out var texts))
        {
            m_DetailRoomTitle.Text = texts.MonthName;
            // The configured text marks a line break with a slash and an n, which the label would
            // show as they are.
            m_MatchDetialLabel.Text = texts.MonthDec.Replace("/n", "\n", StringComparison.Ordinal);
        }
        var contest = Tables.m_MatchInfo.m_MonthMap[MatchID];
        m_MatchAwardScrollView.Fill([.. RanksByReward(contest)], ShowReward);
        // A ranking may arrive after its tab was opened. Filling the page again replaces the empty
        // list; news of other contests is ignored, and with another tab open the refresh can wait
        // until Choose.
        Hear<tagMonthRankXmlChangeEvent>(e =>
        {
            if (e.MonthID == MatchID && m_Choice.Chosen == Ranking)
                UpdateMatchRankDate();
        });
        Choose(Rules);
    }

    /// <summary>Groups the ranks that win the same reward.</summary>
    private static IEnumerable<(uint First, uint Last, ushort Reward)> RanksByReward(tagMonthConfig contest)
    {
        // Groups come in the order in which their rewards first occur. Places 4, 5 and 6 that
        // share reward 12 become the single row (4, 6, 12); a reward won by one place has First
        // equal to Last.
        foreach (var group in contest.m_MonthReward.Values.GroupBy(static place => place.RewardID))
        {
            var first = (uint)group.Min(static place => place.Index);
            var last = (uint)group.Max(static place => place.Index);
            yield return (first, last, group.Key);
        }
    }

    private static void ShowReward(Node row, (uint First, uint Last, ushort Reward) ranks)
    {
        // A row for several places gets the crown of its best place: places 1 to 3 with one reward
        // show crown 1.
        ShowCrown(row, ranks.First);
        row.SetText("Place", ranks.First == ranks.Last ? $"{ranks.First}" : $"{ranks.First} – {ranks.Last}");
        ShowPrize(row, ranks.Reward);
    }

    private static void ShowCrown(Node row, uint rank)
    {
        // Ranks 1 to 3 have a sprite of their own, so rank 2 uses Information_Rank_Crown2. For 0
        // or for 4 and above the node is hidden and its sprite name is left alone.
        var hasCrown = rank is > 0 and <= LastCrown;
        row.At("Crown").Shown = hasCrown;
        if (hasCrown)
            row.SetSprite("Crown", $"Information_Rank_Crown{rank}");
    }

    /// <summary>
    /// Shows the gold and medals of a reward. Both amounts start at 0 and stay there if the reward
    /// is unknown or has no such item; an unknown ID other than 0 is also reported to StrayIds.
    /// </summary>
    private static void ShowPrize(Node row, ushort reward)
    {
        var gold = 0u;
        var medals = 0u;
        var contents = Tables.GetRewardOnceByID(reward);
        // A rank that wins nothing has the reward 0.
        if (contents is null && reward != 0)
            StrayIds.Instance.Tell("reward", reward);
        foreach (var item in contents?.RewardItemVec ?? [])
        {
            var kind = Tables.m_ItemInfo.m_ItemMap.GetValueOrDefault(item.ItemID)?.ItemTypeID;
            if (kind == EItemType.IT_Globel)
                gold = item.ItemSum;
            else if (kind == EItemType.IT_Medal)
                medals = item.ItemSum;
        }
        ShowAmount("Gold", gold, Utility.NumberToStr(gold));
        ShowAmount("Medals", medals, Utility.GetMedalNumShow(medals));

        void ShowAmount(string name, uint sum, string text)
        {
            // An amount of 0 makes its node transparent instead of switching it off through Shown.
            // Both cases set Alpha, so a row that is filled again does not keep the earlier state.
            row.At(name).Alpha = sum > 0 ? 1 : 0;
            row.SetText($"{name}/Label", text);
        }
    }

    private void UpdateMatchRankDate()
    {
        var (begin, end) = Contests.GetMonthRankTime(MatchID);
        var title = StringTable.Instance.GetString("Game_Process_Time");
        // The form of the start time comes from the string table, while the end is written as
        // hours and minutes only.
        var beginFormat = StringTable.Instance.GetString("Match_DateForm");
        var beginText = begin.ToString(beginFormat, CultureInfo.InvariantCulture);
        var endText = end.ToString("HH:mm", CultureInfo.InvariantCulture);
        m_MatchRankTime.Text = $"{title}{beginText} - {endText}";

        var ranks = RanksOf(MatchID);
        // The note for an empty ranking also shows during a download, since RanksOf returns an
        // empty array for missing data.
        m_None.Shown = ranks.Length == 0;
        m_MatchRankList.Fill(ranks, ShowRank);
    }

    /// <summary>
    /// The ranks of a contest's last game; empty while they are being downloaded, or if that has failed.
    /// </summary>
    private static tagMonthRank[] RanksOf(byte match)
    {
        var ranks = Contests.GetMonthRankInfo(match)?.m_RankInfo;
        return ranks is null ? [] : [.. ranks.Values];
    }

    private void ShowRank(Node row, tagMonthRank rank)
    {
        var isMe = rank.UserID == PlayerRole.Instance.RoleMe.GetUserID();
        row.Need<Sprite>().Name = isMe ? "row-on" : "row";
        ShowCrown(row, rank.Index);
        row.SetText("Place", $"{rank.Index}");
        Faces.Show(row.At("Head").Need<Photo>(), rank.FaceID, rank.UserID);
        row.SetText("Name", rank.NickName);

        var score = Utility.NumberToStr(rank.Socres);
        // A VIP score of 0 leaves the plain score; otherwise the Vip_Panel text combines the two,
        // with the plain score as its first argument.
        if (rank.VipSocres != 0)
        {
            var vipScore = Utility.NumberToStr(rank.VipSocres);
            score = StringTable.Instance.GetString("Vip_Panel", score, vipScore);
        }
        row.SetText("Score", score);

        var rewards = Tables.m_MatchInfo.m_MonthMap[MatchID].m_MonthReward;
        // A rank without a configured prize falls back to reward 0, which ShowPrize takes as
        // winning nothing and does not report.
        var prize = rewards.GetValueOrDefault(rank.Index);
        ShowPrize(row, prize?.RewardID ?? 0);
    }
}
