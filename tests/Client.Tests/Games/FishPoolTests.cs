/*
 * Plays the hall's part against the client's fish pool windows: a test taps buttons, looks at the
 * packets the client sent, and feeds it replies by hand through Receive. Visit opens a pool and
 * answers for it at once, while Answer and Page deliver single replies, so a test can make them
 * late, doubled or missing. Time passes through Step, which also brings on refreshes and timeouts.
 * The asserts read the tip, the texts on screen and the state in RoleTamsel.Instance.
 */
using Dorvane.Client.Games.FishPool;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Tests.Player;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests.Games;

/// <summary>
/// Tests the fish pool's windows. The hall's replies come in time, late, for another pool or not at all.
/// </summary>
public sealed class FishPoolTests : IDisposable
{
    private const uint Me = 7;
    private const uint Ben = 8;
    private const uint Luna = 9;

    private readonly TestRole m_Role = new(new() { dwUserID = Me, NickName = "Nemo", dwGlobeNum = 4_000_000_000 });

    private static RoleTamsel Pool => RoleTamsel.Instance;

    public void Dispose() => m_Role.Dispose();

    [Fact]
    public void Whoever_came_by_search_may_feed_even_after_looks_and_late_answers()
    {
        Visit(Me, 200_000, EnterTamselType.Hall);
        Visit(Ben, 5_000_000, EnterTamselType.Search);
        // After 61 seconds the client reads the open pool again by itself. That refresh must not
        // replace the way by which the player came in, since feeding depends on it.
        Step(61);
        Answer(Ben, 6_000_000);
        Assert.Equal(EnterTamselType.Search, Pool.curEnterType);

        // The player goes on to Luna's pool while the client is refreshing Ben's. The late reply doesn't bring him back
        // to Ben.
        Step(61);
        Pool.OnLoadTamsel(Luna, EnterTamselType.RankEnter);
        Answer(Luna, 300_000);
        Answer(Ben, 7_000_000);
        Assert.Equal((Luna, EnterTamselType.RankEnter), (Pool.curTamsel!.dwOtherUserID, Pool.curEnterType));
        // Ben's pool, reached by search, could be fed. Luna's was reached from the ranking, so the
        // button gives just a tip.
        Tap("Bottom/BtnBg/FeedBtn");
        Assert.StartsWith("To feed a fish", m_Role.Tip);
    }

    [Fact]
    public void A_pool_that_cannot_be_opened_gives_the_lobby_back_and_says_so_once()
    {
        GlobalHallUIMgr.Instance.EnterTamsel();
        Answer(Me, -1);
        Assert.Equal("This pool can't be opened.", m_Role.Tip);
        Assert.Null(m_Role.Client.Stage.Find("ShopLoading"));
        // 16 seconds outlast the client's wait for an answer. The refusal has already ended that
        // wait, so no second message may follow.
        Step(16);
        Assert.Null(m_Role.Tip);
    }

    [Fact]
    public void What_is_earned_elsewhere_lands_at_home_and_the_rubbish_goes_before_the_weight_shows()
    {
        Visit(Me, 200_000, EnterTamselType.Hall);
        Step(0.2f);
        Assert.Equal(9, Find("Center/rubbish").Children.Count);
        Tap("Bottom/BtnBg/CleanBtn");
        Assert.Equal(Me, m_Role.FindSent<CL_Pkt_CleanSafeBox>().dwOtherUserID);
        m_Role.Receive(CMD_LC_CleanSafeBox, new LC_Pkt_CleanSafeBox
        {
            dwUserID = Me,
            dwOtherUserID = Me,
            nSafeBoxGlobel = 210_000,
            dwActionNum = 1,
            tmActionTime = Now,
            dwCleanGlobel = 10_000,
        });
        // The new amount is already known, but the old weight stays on screen until the rubbish is
        // gone.
        Step(1);
        Assert.Contains("0.2kg", Texts("Center/Weight"));
        Step(3.5f);
        Assert.Contains("0.21kg", Texts("Center/Weight"));
        Assert.Empty(Find("Center/rubbish").Children);

        Visit(Ben, 5_000_000, EnterTamselType.Search);
        // The 260,000 is the thief's own pool, 210,000 plus the 50,000 stolen. Ben's pool is the
        // one on screen, so its amount must not be overwritten with it.
        m_Role.Receive(CMD_LC_StealSafeBox, new LC_Pkt_StealSafeBox
        {
            dwUserID = Me,
            dwOtherUserID = Ben,
            nSafeBoxGlobel = 260_000,
            dwActionNum = 2,
            tmActionTime = Now,
            dwStealGlobel = 50_000,
        });
        Assert.Equal(5_000_000, Pool.curTamsel!.nSafeBoxGlobel);
    }

    /// <summary>The player types the feed in units of 1000 gold. In gold, neither amount fits in 32 bits.</summary>
    [Theory, InlineData("4294968"), InlineData("4294967295")]
    public void An_amount_too_large_to_count_is_too_much_and_not_a_little(string typed)
    {
        Visit(Ben, 5_000_000, EnterTamselType.Search);
        Tap("Bottom/BtnBg/FeedBtn");
        Step(0.4f);
        Tap("TamselShop/Center/Grid/5");
        Find("TamselShop/Center/BuyConfirm/GaemIDInput").Need<TextField>().Text = typed;
        Tap("TamselShop/Center/BuyConfirm/ConfirmBtn");
        Assert.Equal("You can't feed more than 100kg at once.", m_Role.Tip);
        Assert.Contains("0kg", Texts("TamselShop/Center/SelectFeed/FeedWeight"));
    }

    [Fact]
    public void All_of_the_fish_is_all_but_what_it_began_with()
    {
        // Of 120,000 gold, 50,000 must stay, and the other 70,000 are less than the smallest sale
        // of 100,000. With 250,000 below, 200,000 can go, shown as 0.2.
        Visit(Me, 120_000, EnterTamselType.Hall);
        Tap("Bottom/BtnBg/SellBtn");
        Assert.Equal("The first 0.05kg stay. You can sell 0.1kg or more.", m_Role.Tip);
        Visit(Me, 250_000, EnterTamselType.Hall);
        Tap("Bottom/BtnBg/SellBtn");
        Step(0.4f);
        Tap("FishSell/Center/Grid/3");
        Assert.Equal(["0.2"], Texts("FishSell/Center/SellNum"));
    }

    /// <summary>The weight that the player saw was out of date: somebody has stolen from his fish since.</summary>
    [Fact]
    public void Whoever_was_robbed_before_he_sold_all_of_it_sees_what_is_left_and_sells_that()
    {
        Visit(Me, 250_000, EnterTamselType.Hall);
        Tap("Bottom/BtnBg/SellBtn");
        Step(0.4f);
        Tap("FishSell/Center/Grid/3");
        Tap("FishSell/Center/ConfirmBtn");
        Assert.Equal(200_000u, m_Role.FindSent<CL_Pkt_SellSafeBox>().dwSellGlobel);
        // The hall hasn't answered yet, and the player presses again: no second request is sent.
        Step(1);
        Tap("FishSell/Center/ConfirmBtn");
        // FindSent above has already taken the first request out, so a count of 0 means that the
        // second press sent nothing.
        Assert.Equal(0, m_Role.CountSent<CL_Pkt_SellSafeBox>());
        m_Role.Receive(CMD_LC_SellSafeBox, new LC_Pkt_SellSafeBox
        {
            dwUserID = Me,
            dwOtherUserID = Me,
            nSafeBoxGlobel = 240_000,
            dwResult = 1,
        });
        // A refused sale doesn't change the known amount, even though the reply carries a newer
        // one. The client asks for the pool again and takes the amount from that answer.
        Assert.Equal(250_000, Pool.curTamsel!.nSafeBoxGlobel);
        Assert.Equal(Me, m_Role.FindSent<CL_Pkt_LoadSafeBox>().dwOtherUserID);
        Answer(Me, 240_000);
        // The choice of "all" is still in force and follows the new amount without another tap on
        // the grid: 240,000 less 50,000 is 190,000.
        Tap("FishSell/Center/ConfirmBtn");
        Assert.Equal(190_000u, m_Role.FindSent<CL_Pkt_SellSafeBox>().dwSellGlobel);
    }

    [Fact]
    public void A_wish_that_nobody_answers_is_not_forgotten_without_a_word()
    {
        Visit(Me, 200_000, EnterTamselType.Hall);
        Tap("Bottom/BtnBg/CleanBtn");
        Step(16);
        Assert.Equal("The game doesn't answer. Please try again.", m_Role.Tip);
    }

    [Fact]
    public void A_log_that_was_given_up_is_read_again_and_counts_nothing_twice()
    {
        Visit(Me, 200_000, EnterTamselType.Hall);
        Tap("Left/BtnBg/LogBtn");
        Step(16);
        Assert.False(Pool.IsLoadingLog());
        // Once the wait is given up, loading can start again. The second call comes while the
        // first is still under way and must not lead to doubled entries.
        Pool.GetAllLog();
        Pool.GetAllLog();

        // Each page arrives twice but counts once, which gives 10 + 2 = 12. Pages under the
        // player's own ID go to Mine, those under 0 to Others.
        Page(Me, 0, 10);
        Page(Me, 0, 10);
        Page(Me, 10, 2);
        Page(Me, 10, 2);
        Page(0, 0, 1);
        Page(0, 0, 1);
        Assert.Equal(12, Pool.GetLog(LogSelectType.All, RecordType.Mine).Count());
        Assert.Single(Pool.GetLog(LogSelectType.All, RecordType.Others));
    }

    private static ulong Now => SystemTime.Instance.GetSystemTimeTotalSecond();

    /// <summary>
    /// The pool must be asked for before the answer comes. Reading Tip at the end discards what the
    /// visit itself may have shown, so that a test sees just the tips of its own steps.
    /// </summary>
    private void Visit(uint owner, long gold, EnterTamselType way)
    {
        Pool.OnLoadTamsel(owner, way);
        Answer(owner, gold);
        Step(0.1f);
        _ = m_Role.Tip;
    }

    /// <summary>
    /// Answers as the hall does when a pool is read; a gold of -1 means that it can't be opened.
    /// </summary>
    private void Answer(uint owner, long gold) =>
        m_Role.Receive(CMD_LC_LoadSafeBox, new LC_Pkt_LoadSafeBox
        {
            dwUserID = Me,
            dwOtherUserID = owner,
            nSafeBoxGlobel = gold,
            dwGameID = owner,
            szNickName = $"{owner}",
        });

    /// <summary>
    /// The entries of a page are made alike, so a repeated page can be told by its owner and begin,
    /// not by what its entries hold.
    /// </summary>
    private void Page(uint whose, uint begin, int count) =>
        m_Role.Receive(CMD_LC_LoadSafeBoxLog, new LC_Pkt_LoadSafeBoxLog
        {
            dwUserID = Me,
            dwOtherUserID = whose,
            dwBeginLogID = begin,
            dwLogNum = (uint)count,
            logs = [.. Enumerable.Range(0, count).Select(_ => new SSafeBoxLog { tmActionTime = Now })],
        });

    private void Step(float seconds) => m_Role.Client.Player.Step(seconds);

    private void Tap(string path) => m_Role.Client.Player.Tap(path);

    private Dorvane.Engine.Scene.Node Find(string path) => m_Role.Client.Player.Find(path);

    private IEnumerable<string> Texts(string path) => m_Role.Client.Player.Texts(path);
}
