/*
 * Shows the ranking, the prizes and the player's own best, and passes the wish to start or leave
 * to two callbacks given to Show. InitAndBindEvent wires the buttons, fills the texts that stay
 * the same while the window is open, and starts the two sources of change: ShowRank, which follows
 * the ranks, and ShowTime, which runs on the stage's schedule. ShowRank first brings the local
 * best and the standings into line, then fills the labels and has ShowRow draw each rewarded run.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Games.Runner;

/// <summary>Window with the day's ranking and its prizes. The player starts the next run from here.</summary>
[Layout("SkellanRes/Prefab/UI/", "Skellan_Rank")]
public sealed class SkellanRank : BaseWnd
{
    private const int LongestName = 11;
    /// <summary>
    /// Ranks 1 to this number get a numbered crown sprite, so a higher value needs further sprites
    /// named like "Skellan_Rank_Crown3".
    /// </summary>
    private const int Crowns = 3;

    [At("Center/CurTrusureNum")] private readonly Label m_CurTrusureNum = null!;
    [At("Center/EndLineTime")] private readonly Label m_EndLineTime = null!;
    [At("Center/BestDistance")] private readonly Label m_BestDistance = null!;
    [At("Center/CurRank")] private readonly Label m_CurRank = null!;
    [At("Center/HaveNone")] private readonly Label m_HaveNone = null!;
    [At("Center/ScrollView/Grid")] private readonly Grid m_Grid = null!;
    [At("HelpPanel")] private readonly Node m_HelpPanel = null!;

    private Action? m_Enter;
    private Action? m_Leave;

    protected override bool IsPopUp => true;

    private static RoleSkellan Room => RoleSkellan.Instance;

    private static StringTable Words => StringTable.Instance;

    /// <summary>The text for a rank; "not on the list" for <see cref="SkellanStandings.NoPlace"/>.</summary>
    public static string NameOf(int place) =>
        place == SkellanStandings.NoPlace
            ? Words.GetString("Not_On_The_List")
            : Words.GetString("Position_Information", place);

    /// <summary>
    /// The item must be in the item map. ShowItem can rely on this because SkellanPrize.Of replaces
    /// unknown items with null.
    /// </summary>
    public static string IconOf(tagItemOnce item) => FishConfig.Instance.m_ItemInfo.m_ItemMap[item.ItemID].ItemIcon;

    /// <param name="enter">Called when the player wants to start a run.</param>
    /// <param name="leave">Called when the player closes the window.</param>
    public void Show(Action enter, Action leave)
    {
        // Stored even when the window is already open: the click and close handlers read the
        // fields at the time of the event, so the latest callbacks apply.
        m_Enter = enter;
        m_Leave = leave;
        if (!IsShow())
            OpenUI(OpenUIStyle.ScaleFade);
    }

    protected override void InitAndBindEvent()
    {
        var window = m_BaseWndObject!;
        var config = RoleSkellan.Config;
        window.OnClick("Center/EnterGame", () => m_Enter?.Invoke());
        window.OnClick("Center/TipsBtn", () => m_HelpPanel.Shown = true);
        window.OnClick("HelpPanel/CloseBtn", () => m_HelpPanel.Shown = false);

        var fee = Utility.NumberToStr(config.TableFee);
        var leastDistance = Utility.NumberToStr(config.GetRewardConditions);
        var minutes = FishConfig.Instance.m_FishUpdate.RankMinutes;
        var help = Words.GetString(
            "SkellanHelp",
            fee,
            config.RankGetRewardIndex,
            config.TreasureGetRewardIndex,
            leastDistance,
            config.SendRewardTime
        );
        window.SetText("Center/EnterGameCoin", Words.GetString("SkellanEnterCondition", fee));
        window.SetText("Center/GetRewardConditions", Words.GetString("SeaMile", leastDistance));
        window.SetText("Center/RefreshTime", Words.GetString("RankRefresTips", minutes));
        window.SetText("HelpPanel/Content", help);

        Room.Ranks.Follow(window, ShowRank);
        window.Stage!.Schedule.Run(window, ShowTime());
    }

    protected override void OnClose()
    {
        ShutDown();
        m_Leave?.Invoke();
    }

    /// <summary>Shows the time left until the day's prizes are given, updated every second.</summary>
    private IEnumerable<Wait> ShowTime()
    {
        while (true)
        {
            // Taken afresh from the clock each time, so delays between updates don't add up. The
            // parts are separate: 90 minutes left gives 0 days, 1 hour and 30 minutes.
            var left = GameDay.Now.NextRefresh - SystemTime.Instance.GetSystemDateTime;
            m_EndLineTime.Text = Words.GetString("Entry_Deadline", left.Days, left.Hours, left.Minutes);
            yield return Wait.Seconds(1);
        }
    }

    private void ShowRank()
    {
        // The local best goes in first, because the rank and distance read below come from the
        // standings.
        Room.Standings.Enter(Room.OldScore.oldScore, PlayerRole.Instance.RoleMe.GetNickName());
        var standings = Room.Standings;
        // The last rewarded rank still counts as listed. A worse one is shown as "not on the
        // list".
        var isListed = standings.GetBestRankIndex() <= RoleSkellan.Config.RankGetRewardIndex;
        // The published ranking may contain a longer run of the player than the local file.
        if (isListed && standings.GetBestRankDistance() > Room.OldScore.oldScore)
            Room.OldScore.SaveOldScore(standings.GetBestRankDistance());

        m_HaveNone.Node.Shown = standings.Rows.Count == 0;
        m_HaveNone.Text = Room.Ranks.WhyNone("Skellan_HaveNone");
        m_CurTrusureNum.Text = Utility.NumberToStr(Room.IPool);
        // Read again after the possible save above: with 800 in the file and 950 published, this
        // shows 950.
        m_BestDistance.Text = Words.GetString("SeaMile", Utility.NumberToStr(Room.OldScore.oldScore));
        var rank = isListed ? standings.GetBestRankIndex() : SkellanStandings.NoPlace;
        m_CurRank.Text = NameOf(rank);
        m_Grid.Fill([.. standings.Rewarded], ShowRow);
    }

    private static void ShowRow(Node row, Skellan_Rank_Info run)
    {
        // bIndex counts from 0. Index 2 becomes rank 3, with a crown and no number; index 3
        // becomes rank 4, with the plain sprite and the text "4".
        var rank = run.bIndex + 1;
        var hasCrown = rank <= Crowns;
        row.SetSprite("Crown", hasCrown ? $"Skellan_Rank_Crown{rank}" : "Skellan_Rank_CrownNone");
        row.SetText("Crown/Index", hasCrown ? "" : $"{rank}");
        row.SetText("NickName", Utility.GetNameStr(run.NickName, LongestName));
        row.SetText("Distance", Utility.NumberToStr(run.distance));
        var prize = SkellanPrize.Of(FishConfig.Instance, rank, run.distance, Room.IPool);
        var coins = prize?.Coins ?? 0;
        // A rank without a prize leaves the cell empty, while a prize whose run was too short for
        // a share shows 0. With a pool of 10000 and a rate of 5, the share is 500.
        row.SetText("GetBoxReward", prize is null ? "" : Utility.NumberToStr(coins));
        // Despite their names, these two slots show the prize's first two items, whatever they are.
        ShowItem(row, "CoinReward", prize?.Items.ElementAtOrDefault(0));
        ShowItem(row, "DiamondReward", prize?.Items.ElementAtOrDefault(1));
    }

    private static void ShowItem(Node row, string slot, tagItemOnce? item)
    {
        // Both stay empty if the prize has fewer items or the item is unknown, which clears the
        // slot's text and sprite.
        var count = "";
        var icon = "";
        if (item is { } known)
        {
            count = Utility.NumberToStr(known.ItemSum);
            icon = IconOf(known);
        }
        row.SetText(slot, count);
        row.SetSprite($"{slot}/0", icon);
    }
}
