/*
 * Plays the ocean slot's client windows without a running hall: Tap, Step and Texts act for the
 * player, while Answer, Join or a direct Receive deliver the replies. A spin reply is played when
 * a spin is waiting for it, so the usual order is tap, answer, step, and then a look at the Start
 * button's label. Stepping 16 seconds or more without an answer stands for a silent hall. FindSent
 * looks through the messages that the client has sent.
 */
using Dorvane.Client.Games.OceanSlot;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Tests.Player;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests.Games;

/// <summary>Tests the ocean slot's windows. The hall's replies come in time, late, twice or not at all.</summary>
public sealed class OceanSlotTests : IDisposable
{
    private static readonly byte[] m_Nothing = [1, 2, 3, 4, 1, 2, 3, 4, 1, 2, 3, 4, 1, 2, 3];

    private readonly TestRole m_Role = new(new() { dwUserID = 7, NickName = "Nemo", dwGlobeNum = 50_000 });

    public OceanSlotTests()
    {
        Join();
        Step(0.5f);
    }

    private bool IsReady => Texts("Bottom/Start").Contains("Spin");

    public void Dispose() => m_Role.Dispose();

    [Fact]
    public void A_spin_without_an_answer_is_given_up_and_its_late_answer_still_plays_once()
    {
        Tap("Bottom/Start");
        Tap("Bottom/Start");
        var bet = m_Role.FindSent<CM_Pkt_PloomSpin>();
        Assert.Equal((100, 15), (bet.iBetGoldEachLine, bet.byLineNum));
        Step(16);
        Answer(m_Nothing);
        Answer(m_Nothing);
        // A repeated join reply must not reset the window while the reels turn, or Stop would be
        // gone from the button.
        Join();
        Step(0.2f);
        Assert.Contains("Stop", Texts("Bottom/Start"));
        Step(5);
        Assert.True(IsReady);
    }

    [Theory, InlineData(1500, true), InlineData(1499, false)]
    public void Who_has_just_the_price_of_a_spin_pays_it(uint gold, bool spins)
    {
        // A spin costs 15 lines at 100 each, so 1500 is just enough. With 1499 no spin begins, and
        // the answer below finds none to play.
        m_Role.Me.RoleInfo!.dwGlobeNum = gold;
        Tap("Bottom/Start");
        Answer(m_Nothing);
        Step(0.2f);
        Assert.Equal(spins, Texts("Bottom/Start").Contains("Stop"));
    }

    /// <summary>
    /// The first case is a refusal with a grid that could be drawn. The others are accepted spins
    /// whose last cell is just out of range: 0 is below 1, and 13 is above 12, which another test's
    /// grid uses.
    /// </summary>
    [Theory, InlineData(0, 1), InlineData(1, 0), InlineData(1, 13)]
    public void A_refusal_or_a_grid_that_nobody_can_draw_leaves_the_reels_alone(byte result, byte symbol)
    {
        Tap("Bottom/Start");
        Answer([.. m_Nothing[..14], symbol], result);
        Step(0.2f);
        Assert.True(IsReady);
        Tap("Bottom/Start");
        Answer(m_Nothing);
        Step(0.2f);
        Assert.Contains("Stop", Texts("Bottom/Start"));
    }

    [Fact]
    public void A_win_is_doubled_with_one_stake_a_card_and_a_silent_hall_closes_the_window()
    {
        Tap("Bottom/Start");
        Answer([1, 2, 3, 4, 1, 3, 3, 3, 4, 1, 2, 3, 4, 1, 2], win: 1100);
        Step(0.2f);
        Tap("Bottom/Start");
        Step(2.6f);
        Assert.Contains("1,100", Texts("Bottom"));
        Tap("Bottom/Bet");
        Step(0.5f);

        Tap("Bet2/Red");
        // The hall has not yet replied to the first tap, so this one must not stake the win again.
        Tap("Bet2/Black");
        Assert.Equal(1100, m_Role.FindSent<CM_Pkt_PloomBiBei>().iBetGold);
        m_Role.Receive(CMD_LC_PloomBiBei, new MC_Pkt_PloomBiBei { byResult = 1, iBiBeiNum = 4, iBonus = 2200 });
        Step(2.6f);
        Assert.Contains("2,200", Texts("Ploom_Bet"));
        // This second guess gets no reply, so the window has to close by itself once the wait runs
        // out.
        Tap("Bet4/Club");
        Step(17);
        Assert.Null(m_Role.Client.Stage.Find("Ploom_Bet"));
        Assert.True(IsReady);
    }

    /// <summary>
    /// The card game's window takes a moment to close, and in that time its cards can still be tapped.
    /// </summary>
    [Fact]
    public void A_tap_on_a_card_after_the_win_was_collected_stakes_nothing()
    {
        Tap("Bottom/Start");
        Answer([1, 2, 3, 4, 1, 3, 3, 3, 4, 1, 2, 3, 4, 1, 2], win: 1100);
        Step(0.2f);
        Tap("Bottom/Start");
        Step(2.6f);
        Tap("Bottom/Bet");
        Step(0.5f);
        Tap("GetReward");
        m_Role.Client.Stage.Find("Bet2/Red")!.Need<PushButton>().Click();
        m_Role.FindSent<CM_Pkt_PloomSpin>();
        // Leaving sends a message that marks the end of the search. Had the late tap staked the
        // win, that stake would come first and the type check would fail.
        RolePloom.Instance.OnLeavePloomTable();
        NetCmdBase next;
        do next = m_Role.FindSent<NetCmdBase>();
        while (next.CmdType != (int)CMD_CL_PloomSpin >> 8);
        Assert.IsType<CM_Pkt_PloomRoleLeaveTable>(next);
    }

    [Fact]
    public void A_free_spin_that_the_hall_never_heard_of_is_given_back_and_nobody_loses_them_unasked()
    {
        Tap("Bottom/Start");
        Answer(m_Nothing, freeSpins: 2);
        Step(9);
        Assert.Contains("Free spins: 2", Texts("Ploom_Main"));
        // The count drops when the spin is asked for, not when the reply comes: 2 becomes 1,
        // returns to 2 when the wait runs out, and stays at 1 after the answered spin.
        Tap("Bottom/Start");
        Step(1);
        Assert.Contains("Free spins: 1", Texts("Ploom_Main"));
        Step(16);
        Assert.Contains("Free spins: 2", Texts("Ploom_Main"));
        Tap("Bottom/Start");
        Answer(m_Nothing);
        Step(6);
        Assert.Contains("Free spins: 1", Texts("Ploom_Main"));

        var isGone = false;
        // Free spins are left, so leaving needs the player's consent: the callback waits for the
        // tap on OK and then runs at once.
        GlobalHallUIMgr.Instance.GameLogicMgr.CallAway(() => isGone = true);
        Step(0.5f);
        Assert.False(isGone);
        Tap("Answers/OK");
        Assert.True(isGone);
    }

    /// <summary>At 16 frames a second, a spinning column moves by more than one symbol between two frames.</summary>
    [Theory, InlineData(0.016f), InlineData(0.06f)]
    public void No_place_of_a_running_column_is_ever_empty(float frame)
    {
        // Four cards serve the three places checked below, so that one can come in while another
        // goes out.
        Ploom_Card[] column =
        [
            .. Enumerable.Range(0, 4).Select(static row => new Ploom_Card(row * OceanLine.Columns, new Random(row))),
        ];
        foreach (var card in column)
            card.ShowSpin(OceanSymbol.xia, 0.78f);
        for (var time = 0f; time < 0.8f; time += frame)
        {
            foreach (var card in column)
                card.Update(frame);
            // The places lie at 0, -Height and -2 * Height. Each is covered when some card is at
            // most half a height away, and the extra 1 leaves room for small deviations.
            for (var place = 0f; place >= -2 * Ploom_Card.Height; place -= Ploom_Card.Height)
                Assert.Contains(column, card => Math.Abs(card.SeenY - place) <= Ploom_Card.Height / 2 + 1);
        }
    }

    [Fact]
    public void Shells_that_the_hall_forgets_give_way_to_the_next_spin()
    {
        Tap("Bottom/Start");
        Answer([1, 2, 3, 4, 1, 12, 12, 12, 4, 1, 2, 3, 4, 1, 2], shells: 1);
        Step(6);
        Tap("Tip/ConfirmBtn");
        Tap("AllShell/Shell21");
        // The chosen cell holds 2, which brings 200 at a bet of 100 a line. The shell tapped after
        // this gets no reply.
        m_Role.Receive(CMD_LC_PloomSmallGame, new MC_Pkt_PloomSmallGame
        {
            byCellSel = 0,
            byCell = [2, 0, 1, 2, 3, 5, 1],
            iBonusMultiple = 2,
            iBonus = 200,
        });
        Step(1);
        Tap("AllShell/Shell14");
        Step(17);
        Assert.Null(m_Role.Client.Stage.Find("Ploom_LuckShell"));
        Assert.True(IsReady);
        Tap("Bottom/Start");
        Answer(m_Nothing);
        Step(0.2f);
        Assert.Contains("Stop", Texts("Bottom/Start"));
    }

    [Fact]
    public void Spinning_by_itself_goes_on_until_the_player_ends_it()
    {
        Tap("Bottom/Auto");
        Answer(m_Nothing);
        Step(4.5f);
        Answer(m_Nothing);
        Step(0.2f);
        Assert.Contains("Manual", Texts("Bottom/Auto"));
        Tap("Bottom/Auto");
        Step(4.5f);
        // The player has ended the automatic spins, so this reply belongs to no spin and must not
        // turn the reels.
        Answer(m_Nothing);
        Step(0.2f);
        Assert.True(IsReady);
        Assert.Contains("Auto", Texts("Bottom/Auto"));
    }

    /// <summary>
    /// Whenever the window with the multiplier cards closes, it sends the chosen multiplier to the hall. A card that is
    /// used up is no longer chosen: otherwise the next one of its kind would be used without asking the player.
    /// </summary>
    [Fact]
    public void A_card_from_the_bag_is_chosen_once()
    {
        m_Role.Receive(CMD_LC_AddUserItem, new LC_Cmd_AddUserItem
        {
            ItemInfo = new() { ItemOnlyID = 1, ItemID = 909, ItemSum = 2 },
        });
        Assert.Equal(1, CloseCards());
        Assert.Equal(5, CloseCards("Grid/2/UseBtn"));
        // The player has no card of this kind, so its button only opens the shop. The other card stays chosen.
        Assert.Equal(5, CloseCards("Grid/1/UseBtn"));
        m_Role.Receive(CMD_LC_PloomMultiple, new MC_Pkt_PloomMultiple { byResult = 1, iMultiple = 5 });
        Assert.Contains("x5", Texts("Bottom"));
        Assert.Equal(5, CloseCards());
        // A multiplier of 1 tells that the card is used up. No message has taken cards out of the
        // bag, yet the next close must send 1 and not pick the same kind again.
        m_Role.Receive(CMD_LC_PloomMultiple, new MC_Pkt_PloomMultiple { byResult = 1, iMultiple = 1 });
        Assert.DoesNotContain("x5", Texts("Bottom"));
        Assert.Equal(1, CloseCards());

        int CloseCards(string? button = null)
        {
            Tap("Bottom/MulBtn");
            Step(0.35f);
            if (button is not null)
                Tap(button);
            // The shop has to be closed before the card window can be. "Put back" then shows that
            // the card chosen earlier is still in force.
            if (m_Role.Client.Stage.Find("ShopSysWndUI1") is not null)
            {
                Step(0.35f);
                Tap("ShopSysWndUI1/CloseBtn");
                Assert.Contains("Put back", Texts("Ploom_Multiple"));
            }
            Tap("Ploom_Multiple/CloseBtn");
            Step(0.35f);
            return m_Role.FindSent<CM_Pkt_PloomMultiple>().iMultiple;
        }
    }

    private void Join() =>
        m_Role.Receive(CMD_LC_PloomRoleJoinTable, new MC_Pkt_PloomRoleJoinTable { byResult = 1, iPool = 777 });

    private void Step(float seconds) => m_Role.Client.Player.Step(seconds);

    private void Tap(string path) => m_Role.Client.Player.Tap(path);

    private IEnumerable<string> Texts(string path) => m_Role.Client.Player.Texts(path);

    /// <summary>
    /// The balance is 50,000 less a stake of 1500, with the win already added: a win of 1100 gives
    /// 49,600.
    /// </summary>
    private void Answer(byte[] grid, byte result = 1, int win = 0, int shells = 0, int freeSpins = 0) =>
        m_Role.Receive(CMD_LC_PloomSpin, new MC_Pkt_PloomSpin
        {
            byResult = result,
            byGrid = grid,
            iBonusNormal = win,
            iSmallGame = shells,
            iFreeSpin = freeSpins,
            dwGlobelSum = 48_500 + (uint)win,
            iPool = 800,
        });
}
