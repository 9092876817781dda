/*
 * Plays the hall against a client that sits at the Brolla table, with the user Me as the player.
 * Join seats him, Take confirms a bet and End sends a round's result. The other messages are sent
 * by the tests directly, and the player's taps go through the real windows. The checks read the
 * texts on the screen, the windows that are open and the requests the client has sent. Turning
 * over the cards takes almost 20 seconds, so many steps are chosen to fall before or after its
 * end.
 */
using System.Numerics;
using Dorvane.Client.App;
using Dorvane.Client.Config;
using Dorvane.Client.Games.Cards;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Tests.Player;
using Dorvane.Engine.Input;
using Dorvane.Engine.Scene;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests.Games;

/// <summary>Tests the client's card table. The test plays the hall.</summary>
public sealed class CardTableTests : IDisposable
{
    private const uint Me = 7;

    private readonly TestRole m_Role = new(new() { dwUserID = Me, NickName = "Nemo", dwGlobeNum = 3_000_000 });

    /// <summary>
    /// These are the rules the running table uses, so a test can change them before it joins.
    /// </summary>
    private tagBrollaConfig Rules => RoleBrolla.Instance.Config;

    private bool IsOpen => m_Role.Client.Stage.Find("Brolla") is not null;

    public void Dispose() => m_Role.Dispose();

    [Fact]
    public void Each_bet_lies_where_the_hall_has_taken_it()
    {
        Join();
        m_Role.Client.Player.Tap("Areas/Area1/Bet");
        m_Role.Client.Player.Tap("Chips/Chip1");
        m_Role.Client.Player.Tap("Areas/Area3/Bet");
        Take(3, 10_000);
        Take(1, 500_000);
        // The table has the areas 0 to 3, so a confirmation for area 4 must be ignored. The first
        // two confirmations come in the reverse order of the taps, and each sum must go to the
        // area it names, not to the one tapped last.
        Take(4, 500_000);
        Assert.Equal(["500,000"], m_Role.Client.Player.Texts("Hands/Hand1"));
        Assert.Equal(["10,000"], m_Role.Client.Player.Texts("Hands/Hand3"));
    }

    [Fact]
    public void Whoever_still_presses_as_the_table_opens_bets_nothing()
    {
        Join();
        // The counter is also the number of bets expected. The first tap comes right after the
        // table opens and must send nothing. The second comes 0.6 seconds later and must send one
        // bet.
        for (var bets = 0; bets < 2; bets++)
        {
            m_Role.Client.Player.Tap("Areas/Area1/Bet");
            Assert.Equal(bets, m_Role.CountSent<CL_Cmd_RoleBetGlobel>());
            m_Role.Client.Player.Step(0.6f);
        }
    }

    [Fact]
    public void A_held_finger_bets_on_only_while_the_player_can_follow_it()
    {
        Join();
        var place = new InputEvent(InputKind.Press, Stage.PlaceOf(m_Role.Client.Stage.Find("Areas/Area1/Bet")!));
        // The player presses just before a frame of 2 s. He hasn't seen anything in that time, so it doesn't count as
        // holding.
        m_Role.Client.Stage.Touches.Take(place);
        m_Role.Client.Step(seconds: 2);
        Assert.Equal(0, Bets());

        // The finger stays down for two seconds but only one bet goes out, because the hall hasn't
        // confirmed it yet. After the confirmation below, 0.35 seconds are enough for the next
        // one.
        m_Role.Client.Player.Step(2);
        Assert.Equal(1, Bets());
        Take(1, 1000);
        m_Role.Client.Player.Step(0.35f);
        Assert.Equal(1, Bets());

        Take(1, 1000);
        // A window that covers the table ends the holding for good. Even after it has closed and
        // another second has passed, the finger that is still down must not bet.
        GlobalEffectMgr.Instance.ShowMessageBox("Read this", MssageType.SystemNotice, 0, 0);
        m_Role.Client.Player.Step(1);
        GlobalEffectMgr.Instance.ShutDownMsgBox();
        m_Role.Client.Player.Step(1);
        Assert.Equal(0, Bets());

        // Counts only the bets sent since the last call, which is why the expected numbers don't
        // add up.
        int Bets()
        {
            m_Role.KeepLink();
            return m_Role.CountSent<CL_Cmd_RoleBetGlobel>();
        }
    }

    [Fact]
    public void Nobody_learns_from_his_gold_what_the_last_card_will_be()
    {
        Join();
        Take(0, 100_000);
        End();
        // The 300,000 are the stake of 100,000 and the gain of 200,000 at double rate. Showing
        // them now would tell the player that he has won, so the gold on the screen stays at
        // 3,000,000 for the 13 seconds below.
        m_Role.Receive(CMD_LC_ChangeRoleGlobe, new LC_Cmd_ChangeRoleGlobe { dwGlobeNum = 300_000 });
        m_Role.Client.Player.Step(13);
        Assert.Contains("3,000,000", m_Role.Client.Player.Texts("Brolla/Own"));
        Assert.Null(m_Role.Client.Stage.Find("Hands/Hand3/Cards/Level"));
        // The player takes a VIP seat while the cards are still being turned over. The hall's reply contains his new
        // gold, which the seat must not show yet.
        m_Role.Receive(CMD_LC_RoleJoinVipSeat, new LC_Cmd_RoleJoinVipSeat
        {
            Result = true,
            VipSeatIndex = 2,
            DestUserInfo = new() { dwUserID = Me, GlobelSum = 3_300_000 },
        });
        Assert.Equal(["3,000,000"], m_Role.Client.Player.Texts("Seat2"));

        // 13 + 7 = 20 seconds after the result all hands are open, so the gold and the gain may be
        // shown.
        m_Role.Client.Player.Step(7);
        Assert.Contains("3,300,000", m_Role.Client.Player.Texts("Brolla/Own"));
        Assert.Equal(["100,000", "8 points", "x2", "+200,000"], m_Role.Client.Player.Texts("Hands/Hand0"));
        Assert.Equal(["+200,000"], m_Role.Client.Player.Texts("Gained"));
    }

    [Fact]
    public void Nobody_learns_it_from_the_queue_either()
    {
        m_Role.Me.RoleInfo!.dwGlobeNum = 30_000_000;
        Join(queue: [new() { dwUserID = Me, GlobelSum = 30_000_000 }, new() { dwUserID = 11, GlobelSum = 40_000_000 }]);
        Take(0, 100_000);
        // User 11 stands second in the queue, and his gold after the round goes into the second
        // entry of the result's list.
        End(new() { dwUserID = 11, dwGlobelSum = 41_000_000 });
        m_Role.Receive(CMD_LC_ChangeRoleGlobe, new LC_Cmd_ChangeRoleGlobe { dwGlobeNum = 300_000 });
        m_Role.Client.Player.Step(1);
        m_Role.Client.Player.Tap("Banker/Queue");
        Assert.Equal(["30,000,000", "40,000,000"], Golds());
        // Somebody joins the queue before the cards are turned over. The client gets the new queue with everybody's
        // gold after the round, which it must not show yet.
        m_Role.Receive(CMD_LC_GetBankerList, new LC_Cmd_GetBankerList
        {
            TableWriteBankerList =
            [
                new() { dwUserID = Me, GlobelSum = 30_300_000 },
                new() { dwUserID = 11, GlobelSum = 41_000_000 },
                new() { dwUserID = 12, GlobelSum = 25_000_000 },
            ],
        });
        // For users 7 and 11 the client knows the gold from before the round and goes on showing
        // it. User 12 is new, so his only known sum is the one after the round, and his row stays
        // empty until the cards are open.
        Assert.Equal(["30,000,000", "40,000,000", ""], Golds());
        m_Role.Client.Player.Step(19);
        Assert.Equal(["30,300,000", "41,000,000", "25,000,000"], Golds());

        IEnumerable<string> Golds() =>
            m_Role
                .Client.Stage.Find("QueueSheet/List/Grid")!
                .Children.Where(static row => row.Shown)
                .Select(static row => row.Find("Gold")!.Need<Engine.Widgets.Label>().Text);
    }

    /// <summary>
    /// A player who rejoins in the same round finds his bets again. The client recognises the round by the result log
    /// and by the sums of all bets.
    /// </summary>
    [Theory]
    [InlineData(1, 0x21u, 100_000, true)]
    [InlineData(2, 0x521u, 100_000, true)] // the round has ended in the meantime
    [InlineData(1, 0x521u, 100_000, false)]
    [InlineData(1, 0x21u, 0, false)]
    public void Who_comes_back_to_his_round_finds_his_bets_whatever_he_has_left(
        byte state,
        uint log,
        uint bets,
        bool isSame
    )
    {
        // The round is known by two finished results, 2 and 1 in the hex digits, and by the
        // 100,000 that Take puts on the table. In the first case below the hall reports both
        // unchanged. 0x521 has one more result: with state 2 that is the end of the same round,
        // with state 1 a new round has begun.
        Join(log: 0x21);
        Take(0, 100_000);
        m_Role.Me.RoleInfo!.dwGlobeNum = 500;
        // 500 gold is too little to enter, but a player with bets in the round must be let back
        // in. The last check shows the other side: once the bets are gone, he is refused.
        Assert.True(RoleBrolla.Instance.OnJoinRoom());
        Join(log: log, state: state, bets: bets);
        Assert.Equal(isSame ? 100_000 : 0, RoleBrolla.Instance.OwnSum);
        // The open bets count only while bets are still being taken, in state 1. After the round
        // has ended, OwnSum alone keeps them.
        Assert.Equal(isSame && state == 1 ? 100_000u : 0, RoleBrolla.Instance.GetRoleAddAllGlobelSum());
        Assert.Equal(isSame, RoleBrolla.Instance.OnJoinRoom());
    }

    /// <summary>The table's own records of the player still say that he is no VIP.</summary>
    [Fact]
    public void Who_becomes_a_VIP_at_the_table_wears_his_badge_at_once()
    {
        // The player is also made the banker here, and takes seat 2 below, so his badge has to
        // change in three places at once.
        Join(new() { dwUserID = Me });
        m_Role.Receive(CMD_LC_RoleJoinVipSeat, new LC_Cmd_RoleJoinVipSeat
        {
            Result = true,
            VipSeatIndex = 2,
            DestUserInfo = new() { dwUserID = Me },
        });
        m_Role.Receive(CMD_LC_ChangeRoleVipLevel, new LC_Cmd_ChangeRoleVipLevel { VipLevel = 3 });
        foreach (var place in (string[])["Brolla/Own", "Brolla/Banker", "Brolla/Seat2"])
            Assert.Contains("v3", m_Role.Client.Player.Texts(place));
    }

    [Fact]
    public void A_table_that_closes_takes_its_open_sheet_with_it()
    {
        Join();
        m_Role.Client.Player.Tap("Brolla/Help");
        // A reply with nothing set has Result false, which closes the table. The help sheet opened
        // on it must go too, or it would stay on top and cover the hall.
        m_Role.Receive(CMD_LC_RoleJoinTable, new LC_Cmd_RoleJoinTable());
        Assert.False(IsOpen);
        Assert.False(WndManager.Instance.HasTopWnd);
    }

    [Theory]
    [InlineData(GameKind.GameKind_Sumbalo)]
    [InlineData(GameKind.GameKind_PloomReels)]
    [InlineData(GameKind.GameKind_TrovLegend)]
    [InlineData(GameKind.GameKind_Skellan)]
    public void Who_has_too_little_gold_hears_it_before_anything_loads(GameKind game)
    {
        // One gold below the 10,000 that these games ask for.
        m_Role.Me.RoleInfo!.dwGlobeNum = 9999;
        GlobalHallUIMgr.Instance.GameLogicMgr.Enter(game);
        Assert.False(GlobalHallUIMgr.Instance.IsShopLoading);
        Assert.StartsWith("You need 10,000 gold", m_Role.Tip);
    }

    /// <summary>
    /// The connection is lost while the machine sleeps, whether or not the player is in the queue to be the banker.
    /// </summary>
    [Fact]
    public void Who_wakes_up_at_the_table_is_asked_whether_he_wants_on()
    {
        Join();
        SceneMain.Instance.OnApplicationPause(false);
        SceneMain.Instance.OnSlept(TimeSpan.FromSeconds(30));
        m_Role.Client.Step();
        Assert.NotNull(m_Role.Client.Stage.Find("ReconnectOrLogon"));
    }

    [Theory, InlineData(true, "The banker can't leave."), InlineData(false, "You are in line for the bank.")]
    public void A_contest_doesn_t_call_away_who_banks_and_asks_who_is_in_line(bool isBanker, string answer)
    {
        Join(banker: new() { dwUserID = isBanker ? Me : 8 });
        // The player is first in line in both cases. If he is the banker as well, the answer for
        // the banker must win.
        m_Role.Receive(
            CMD_LC_GetBankerList,
            new LC_Cmd_GetBankerList { dwMySeatIndex = 0, TableWriteBankerList = [new() { dwUserID = Me }] }
        );
        GlobalHallUIMgr.Instance.ShowMatchMsgBox("", 1, MatchMsgBoxType.Match_Start);
        m_Role.Client.Player.Step(0.5f);
        m_Role.Client.Player.Tap("Match_MsgBox/Enter");
        Assert.Contains(answer, m_Role.Box);
        Assert.True(IsOpen);
    }

    [Fact]
    public void Who_comes_back_asks_for_his_place_in_line_however_far_back_it_is()
    {
        Join(queue: [new() { dwUserID = Me }]);
        m_Role.FindSent<CL_Cmd_GetBankerList>();
        // Places count from 0, so 11 is shown as 12. The message holds no list with him in it, so
        // his place and the button to leave must follow from the number alone.
        m_Role.Receive(CMD_LC_GetBankerList, new LC_Cmd_GetBankerList { dwMySeatIndex = 11 });
        m_Role.Client.Player.Tap("Banker/Queue");
        Assert.Equal(["12"], m_Role.Client.Player.Texts("QueueSheet/Place"));
        Assert.NotNull(m_Role.Client.Stage.Find("QueueSheet/Leave"));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void Whose_machine_sleeps_gives_his_place_in_line_up_unless_he_has_paid_for_it(bool hasPaid)
    {
        Join();
        // First the hall confirms the place in line, then it says whether the payment for the
        // first place went through. With Result false he is in line without having paid.
        m_Role.Receive(CMD_LC_RoleJoinBankerList, new LC_Cmd_RoleJoinBankerList { Result = true, SeatIndex = 1 });
        m_Role.Receive(CMD_LC_RoleGetBankerFirstSeat, new LC_Cmd_RoleGetBankerFirstSeat { Result = hasPaid });
        SceneMain.Instance.OnApplicationPause(false);
        RoleBrolla.Instance.OnGetWriteBankerList();
        m_Role.FindSent<CL_Cmd_GetBankerList>();
        SceneMain.Instance.OnSlept(TimeSpan.FromSeconds(30));
        // Only an unpaid place is given up when the machine has slept. The order packet goes out
        // in both cases.
        if (!hasPaid)
            m_Role.Sent<CL_Cmd_RoleLeaveBankerList>();
        m_Role.Sent<CL_Pkt_OrderPaid>();
    }

    [Fact]
    public void Who_has_paid_for_his_place_in_line_is_asked_before_he_gives_it_up_though_the_answer_was_lost()
    {
        m_Role.Me.RoleInfo!.dwGlobeNum = 60_000_000;
        BrollaRoleInfo[] queue = [new() { dwUserID = 8 }, new() { dwUserID = Me }];
        Join(queue: queue);
        m_Role.Receive(
            CMD_LC_GetBankerList,
            new LC_Cmd_GetBankerList { dwMySeatIndex = 1, TableWriteBankerList = queue }
        );
        m_Role.Client.Player.Tap("Brolla/CloseBtn");
        Assert.DoesNotContain("paid", m_Role.Box);
        // The first button keeps the player at the table, and the second one, used in other tests,
        // means leaving. The half second afterwards lets the box close before the next tap.
        m_Role.Client.Player.Tap("Box/Face2/1");
        m_Role.Client.Player.Step(0.5f);
        // Asks the hall for the first place, and no answer follows. The client has to treat the
        // place as paid from the moment it asks, because the gold may be gone already.
        RoleBrolla.Instance.OnRoleGetWriteBankerFirstSeat();
        m_Role.Client.Player.Tap("Brolla/CloseBtn");
        Assert.Contains("what you paid", m_Role.Box);
        m_Role.Client.Player.Tap("Box/Face2/1");

        // The connection breaks, and the player rejoins. The hall repeats that he has paid, since its first reply may
        // have been lost.
        Join(queue: queue);
        m_Role.Receive(CMD_LC_RoleGetBankerFirstSeat, new LC_Cmd_RoleGetBankerFirstSeat { Result = true });
        // The payment is old news to the player, so repeating it after he has rejoined must not
        // show a message.
        Assert.Null(m_Role.Client.Tip);
        m_Role.Receive(
            CMD_LC_GetBankerList,
            new LC_Cmd_GetBankerList { dwMySeatIndex = 0, TableWriteBankerList = [queue[1], queue[0]] }
        );
        m_Role.Client.Player.Tap("Banker/Queue");
        m_Role.Client.Player.Tap("QueueSheet/Leave");
        Assert.Contains("what you paid", m_Role.Box);
    }

    /// <summary>
    /// The hall would refuse a second request, and the player would think that it had refused the first.
    /// </summary>
    [Fact]
    public void Who_presses_twice_gets_in_line_once()
    {
        m_Role.Me.RoleInfo!.dwGlobeNum = 60_000_000;
        Join();
        m_Role.Client.Player.Tap("Banker/Queue");
        m_Role.Client.Player.Tap("QueueSheet/Join");
        m_Role.Sent<CL_Cmd_RoleJoinBankerList>();
        m_Role.Client.Player.Tap("QueueSheet/Join");
        m_Role.Receive(CMD_LC_RoleJoinBankerList, new LC_Cmd_RoleJoinBankerList { Result = true, SeatIndex = 1 });
        // The answer has arrived, so a new request is allowed. The next one is for leaving the
        // line, not a second one for joining.
        m_Role.Client.Player.Step(0.5f);
        m_Role.Client.Player.Tap("QueueSheet/Leave");
        m_Role.Sent<CL_Cmd_RoleLeaveBankerList>();

        // The hall doesn't answer this request. After the time limit the player can send it again.
        m_Role.Client.Player.Tap("QueueSheet/Leave");
        // Adds up to more than the time limit: with a limit of 10, for example, the steps would
        // start at 0, 3, 6 and 9 and take 12 seconds in all. KeepLink is called before each step
        // so that the wait doesn't end in a lost connection.
        for (var seconds = 0; seconds <= Request.Patience; seconds += 3)
        {
            m_Role.KeepLink();
            m_Role.Client.Player.Step(3);
        }
        m_Role.Client.Player.Tap("QueueSheet/Leave");
        m_Role.Sent<CL_Cmd_RoleLeaveBankerList>();
    }

    [Theory]
    [InlineData(60_000_000, 0, "You are first in line already.")]
    [InlineData(49_999_999, 1, "You need 50,000,000 gold to go to the front.")]
    [InlineData(50_000_000, 1, null)]
    public void Who_could_not_bank_afterwards_is_not_asked_to_pay_for_the_first_place(
        uint gold,
        uint place,
        string? answer
    )
    {
        m_Role.Me.RoleInfo!.dwGlobeNum = gold;
        Join();
        BrollaRoleInfo[] queue = [new() { dwUserID = 8 }, new() { dwUserID = 9 }];
        // Puts the player at his place in the queue and leaves another user at the other one, so
        // the list agrees with dwMySeatIndex.
        queue[place].dwUserID = Me;
        m_Role.Receive(
            CMD_LC_GetBankerList,
            new LC_Cmd_GetBankerList { dwMySeatIndex = place, TableWriteBankerList = queue }
        );
        m_Role.Client.Player.Tap("Banker/Queue");
        m_Role.Client.Player.Tap("QueueSheet/Snatch");
        Assert.Equal(answer, m_Role.Client.Tip);
        // The first place costs 30,000,000 and the banker needs 20,000,000 after that, so
        // 50,000,000 is just enough and one gold less is refused with a tip.
        if (answer is null)
            Assert.Contains("30,000,000 gold? The banker also needs at least 20,000,000 gold.", m_Role.Box);
        else
            Assert.Null(m_Role.Client.Stage.Find("Inner_MessageWind/Box"));
    }

    [Fact]
    public void A_gift_flies_to_whom_it_is_for_and_not_beyond_the_table()
    {
        Join(banker: new() { dwUserID = 9, NickName = "Joe" });
        // User 9 is the banker, so the gift has to fly to the banker's face. User 12, who sends
        // it, has no place at this table.
        m_Role.Receive(CMD_LC_TableRoleCharmInfo, new LC_Cmd_TableRoleCharmInfo
        {
            SrcUserID = 12,
            DestUserID = 9,
            CharmIndex = 0,
        });
        m_Role.Client.Player.Step(0.7f);
        var gift = Stage.PlaceOf(m_Role.Client.Stage.Find("FlyGift")!);
        Assert.InRange(Vector2.Distance(gift, Stage.PlaceOf(m_Role.Client.Stage.Find("Banker/Face")!)), 0, 200);

        // The player has no bets and isn't in line, so the table closes without a question. The
        // gift has to disappear with it.
        m_Role.Client.Player.Tap("Brolla/CloseBtn");
        m_Role.Client.Player.Step(0.5f);
        Assert.Null(m_Role.Client.Stage.Find("FlyGift"));
        Assert.Null(m_Role.Client.Stage.Find("1201"));
    }

    [Fact]
    public void A_new_round_ends_the_show_of_the_last_one()
    {
        Join();
        Take(0, 100_000);
        End();
        m_Role.Client.Player.Step(10);
        m_Role.Receive(CMD_LC_TableJoinBegin, new LC_Cmd_TableJoinBegin());
        // The old show was 10 seconds old when the new round began, and its gain would appear
        // within the next 10. Looking once a second for 15 seconds also catches cards and gains
        // that come late.
        for (var second = 0; second < 15; second++)
        {
            m_Role.Client.Player.Step(1);
            Assert.Null(m_Role.Client.Stage.Find("Cards/Card0"));
            Assert.Null(m_Role.Client.Stage.Find("Gained"));
        }
    }

    [Theory]
    [InlineData(0, 0, -1, null)]
    [InlineData(1000, 0, -1, "You have bets")]
    [InlineData(0, 8, -1, null)] // the banker only has the same nickname
    [InlineData(0, Me, 0, "The banker")]
    [InlineData(0, 0, 2, "You are in line")]
    public void Who_owes_the_table_nothing_may_leave(uint bet, uint banker, int place, string? answer)
    {
        // The banker has the player's nickname in every case, so only the user ID can tell whether
        // the player is the banker.
        Join(new() { dwUserID = banker, NickName = "Nemo", GlobelSum = 900_000_000 });
        if (bet > 0)
            Take(0, bet);
        // As a uint, -1 becomes the largest value, which means that the player isn't in line.
        m_Role.Receive(CMD_LC_GetBankerList, new LC_Cmd_GetBankerList { dwMySeatIndex = (uint)place });
        m_Role.Client.Player.Tap("Brolla/CloseBtn");
        Assert.Equal(answer is not null, IsOpen);
        if (answer is not null)
            Assert.Contains(answer, m_Role.Box);
    }

    [Fact]
    public void Who_becomes_the_banker_while_he_is_asked_whether_he_leaves_has_to_stay()
    {
        Join();
        m_Role.Receive(CMD_LC_GetBankerList, new LC_Cmd_GetBankerList { dwMySeatIndex = 0 });
        m_Role.Client.Player.Tap("Brolla/CloseBtn");
        // The question was asked while he was only in line. The second button must check again at
        // the moment it is pressed, because a banker can't leave.
        m_Role.Receive(CMD_LC_BankerUserChange, new LC_Cmd_BankerUserChange
        {
            BankerUserInfo = new() { dwUserID = Me, GlobelSum = 30_000_000 },
        });
        m_Role.Client.Player.Tap("Box/Face2/2");
        Assert.True(IsOpen);
        Assert.StartsWith("The banker can't leave.", m_Role.Box);
    }

    [Fact]
    public void A_refused_banker_may_ask_again()
    {
        Join();
        // A refusal must not count as a place in line, so the sheet still offers to join and has
        // nothing to leave.
        m_Role.Receive(CMD_LC_RoleJoinBankerList, new LC_Cmd_RoleJoinBankerList { Result = false });
        m_Role.Client.Player.Tap("Banker/Queue");
        Assert.NotNull(m_Role.Client.Stage.Find("QueueSheet/Join"));
        Assert.Null(m_Role.Client.Stage.Find("QueueSheet/Leave"));
    }

    /// <summary>
    /// With the highest rate at 5 and a fee of 1000 gold, a player needs five times his bets and the fee.
    /// </summary>
    [Theory]
    [InlineData(60_000, 0, 0, 2)]
    [InlineData(60_000, 10_000, 0, 1)]
    [InlineData(5999, 0, 0, 0)]
    [InlineData(900_000_000, 0, 1_000_000, 2)] // 150,000 is on the table: the banker's million covers five times 160,000, but not five times 250,000
    [InlineData(900_000_000, 4_500_000, 0, 4)] // a player may bet 5 million in a round
    [InlineData(4_000_000_000, 0, 0, 5)]
    public void Chips_that_nobody_could_pay_for_can_t_be_taken(uint gold, uint bet, uint bankerGold, int chips)
    {
        // With these rules the smallest chip of 1000 needs 5 * 1000 + 1000 = 6000 gold, so 5999
        // buys none. With 60,000 the chip of 10,000 needs 51,000 and is allowed, but after a bet
        // of 10,000 it would need 101,000. The case with 4,000,000,000 is beyond the range of an
        // int.
        Rules.MaxRate = 5;
        Rules.TableFee = 1000;
        Rules.MaxAddGlobel = 5_000_000;
        m_Role.Me.RoleInfo!.dwGlobeNum = gold;
        // User 0 stands for no player as the banker, and then only the player's own gold and the
        // limit per round count.
        Join(new() { dwUserID = bankerGold > 0 ? 8u : 0, GlobelSum = bankerGold });
        if (bet > 0)
            Take(0, bet);
        m_Role.Receive(
            CMD_LC_TableUpdate,
            new LC_Cmd_TableUpdate { TableBetAreaGlobel = [bankerGold > 0 ? 150_000ul : 0, 0, 0, 0] }
        );
        for (var chip = 0; chip < 5; chip++)
            Assert.Equal(
                chip < chips,
                m_Role.Client.Stage.Find($"Chips/Chip{chip}")!.Need<Engine.Widgets.PushButton>().IsEnabled
            );
    }

    /// <summary>
    /// Seats the player with what the hall would report. The bets are the total of area 0 only. The
    /// number of rounds follows from the log, which has one hex digit for each result: 0x21 means
    /// two rounds and 0x521 three. The step at the end lets the client build the table.
    /// </summary>
    private void Join(
        BrollaRoleInfo? banker = null,
        BrollaRoleInfo[]? queue = null,
        uint log = 0,
        byte state = 1,
        uint bets = 0
    )
    {
        m_Role.Receive(CMD_LC_RoleJoinTable, new LC_Cmd_RoleJoinTable
        {
            Result = true,
            TableStates = state,
            TableStatesUpdateSec = 20,
            TableBetAreaGlobel = [bets, 0, 0, 0],
            TableBankerInfo = banker ?? new(),
            TableWriteBankerList = queue ?? [],
            TableGameSum = log switch { 0 => 0, <= 0xff => 2, _ => 3 },
            TableResultLog = log,
        });
        m_Role.Client.Step();
    }

    /// <summary>
    /// Confirms a bet as the hall does but leaves the player's gold as it is. A test that needs the
    /// gold to change sends that message itself.
    /// </summary>
    private void Take(byte area, uint bet) =>
        m_Role.Receive(CMD_LC_RoleBetGlobel, new LC_Cmd_RoleBetGlobel
        {
            Index = area,
            AddGlobel = bet,
            Result = true,
        });

    /// <summary>Ends a round: the first area wins with eight points.</summary>
    private void End(BrollaUserGlobelInfo? second = null) =>
        m_Role.Receive(CMD_LC_TableJoinEnd, new LC_Cmd_TableJoinEnd
        {
            TableBetAreaGlobel = [100_000, 0, 0, 0],
            TableBrandArray = [.. Enumerable.Range(0, 25).Select(static card => (byte)card)],
            TableBrandResult = [0x0205, 0x0909, 0x0102, 0x0103, 0x0104],
            BankerListGlobelInfo = [new(), second ?? new(), .. NoGold[2..]],
            VipGlobelInfo = NoGold,
        });

    /// <summary>
    /// Makes a new array with new entries at each use, so the lists in one message don't share
    /// them.
    /// </summary>
    private static BrollaUserGlobelInfo[] NoGold =>
        [.. Enumerable.Range(0, 8).Select(static _ => new BrollaUserGlobelInfo())];
}
