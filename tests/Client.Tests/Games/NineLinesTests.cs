/*
 * Drives the nine-line slot's client as a player would: Tap presses a widget, Step lets time pass,
 * Texts reads labels, and Answer delivers a spin reply in the hall's place. The constructor first
 * gets the role accepted at the table. From there the Start button's label tells the phase, from
 * Spin through Stop and Skip to Collect. The steps must outlast the window's animations or its
 * wait for a silent hall, so a change to those times has to be followed here.
 */
using Dorvane.Client.Games.NineLines;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Tests.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests.Games;

/// <summary>Tests the nine-line slot's windows. The hall's replies come in time, late, twice or not at all.</summary>
public sealed class NineLinesTests : IDisposable
{
    private static readonly byte[] m_Nothing = [1, 2, 3, 4, 5, 6, 7, 8, 1, 2, 3, 4, 5, 6, 7];
    /// <summary>
    /// Three 7s stand side by side at indexes 5 to 7. Answer sends the sum separately, so each test
    /// pairs this grid with a win of its choice.
    /// </summary>
    private static readonly byte[] m_OneLine = [1, 2, 3, 4, 5, 7, 7, 7, 1, 2, 6, 8, 4, 1, 2];

    private readonly TestRole m_Role = new(new() { dwUserID = 7, NickName = "Nemo", dwGlobeNum = 50_000 });

    public NineLinesTests()
    {
        m_Role.Receive(CMD_LC_TrovRoleJoinTable, new LC_TrovGameFeedback { Result = true });
        Step(0.5f);
    }

    private bool IsReady => Texts("Bottom/Start").Contains("Spin");

    public void Dispose() => m_Role.Dispose();

    [Fact]
    public void A_spin_without_an_answer_is_given_up_and_its_late_answer_still_plays_once()
    {
        Tap("Bottom/Start");
        Tap("Bottom/Start");
        var bet = m_Role.FindSent<CL_Trov_Cmd_Line>();
        Assert.Equal((100, 9), (bet.CellSocre, bet.LineRecord));
        // Sixteen seconds without a reply make the window give the spin up. The first late reply
        // still turns the reels, but its copy must not keep the button busy beyond the 4 seconds
        // below.
        Step(16);
        Assert.True(IsReady);
        Answer(m_Nothing);
        Answer(m_Nothing);
        Step(0.2f);
        Assert.Contains("Stop", Texts("Bottom/Start"));
        Step(4);
        Assert.True(IsReady);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void A_refusal_or_a_grid_that_nobody_can_draw_leaves_the_reels_alone(bool isRefused)
    {
        Tap("Bottom/Start");
        if (isRefused)
            m_Role.Receive(CMD_LC_TrovTypeScrollFailed, new LC_Trov_Cmd_Line_Flaut { ErrorCode = 2 });
        else
            Answer([.. m_Nothing[..14], 9]);
        Step(0.2f);
        Assert.True(IsReady);
        Tap("Bottom/Start");
        Answer(m_Nothing);
        Step(0.2f);
        Assert.Contains("Stop", Texts("Bottom/Start"));
    }

    /// <summary>
    /// Showing the lines, the banner and the counting up of the win each take some time, unless the player presses to
    /// skip them.
    /// </summary>
    [Theory, InlineData(false), InlineData(true)]
    public void A_win_is_shown_and_counted_once_however_the_player_hurries(bool hurries)
    {
        if (hurries)
            Win(result: 2, 500);
        else
        {
            Tap("Bottom/Start");
            Answer(m_OneLine, result: 2, win: 500);
            Step(6.1f);
        }
        Assert.Contains("Collect", Texts("Bottom/Start"));
        Assert.Contains("x500", Texts("TopBet"));
        Tap("Bottom/Start");
        Step(1.2f);
        Assert.True(IsReady);
        // The reply gave a balance of 49,500 without the win, so collecting brings it to 50,000.
        // Counting the win twice would show 50,500.
        Assert.Contains("50,000", Texts("Bottom"));
    }

    [Fact]
    public void A_win_is_doubled_with_one_stake_a_throw_and_a_silent_hall_closes_the_window()
    {
        Win(result: 2, 500);
        Tap("Bottom/Auto");
        Step(1.6f);

        Tap("BetBtn/BigBtn");
        Tap("BetBtn/Small");
        Assert.Equal((byte)BetType.Big, m_Role.FindSent<CL_Trov_BiBei_Start>().DiceCompareType);
        // Twice the win would be 1000, so 1150 on the screen proves that the window shows the
        // hall's sum and does not work out its own.
        m_Role.Receive(CMD_LC_TrovGetBiBeiResult, new LC_Trov_Cmd_BiBeiRelult { S1 = 6, S2 = 5, WinScore = 1150 });
        Step(2);
        Assert.Contains("1150", Texts("ResultPanle"));
        Step(2.5f);
        Tap("UI_Trov_Bet/Bottom/GoOn");
        Step(1.6f);
        Tap("BetBtn/Middle");
        Step(15.5f);
        Assert.Null(m_Role.Client.Stage.Find("UI_Trov_Bet"));
        Assert.True(IsReady);
    }

    /// <summary>On the wheel's ring, position 0 is an exit, and position 9 is a symbol that can win.</summary>
    [Fact]
    public void The_wheel_turns_until_its_last_way_out_and_hands_back_what_it_brought()
    {
        OpenWheel();
        Turn(stop: 9, total: 10_800);
        Assert.Contains("10800", Texts("Center/AllGet"));
        Step(6);
        // AddScore is a running total, not the gain of one turn: both turns report 10,800, and the
        // wheel hands back 10,800 rather than 21,600.
        Turn(stop: 0, total: 10_800);
        Step(2.5f);
        Assert.Null(m_Role.Client.Stage.Find("UI_Trov_BonusGame"));
        Assert.Contains("x10800", Texts("TopBet"));
        Step(4);
        Assert.True(IsReady);

        void Turn(int stop, long total)
        {
            m_Role.Receive(CMD_LC_TrovStartVarnok, new LC_Trov_Cmd_Varnok
            {
                GameCount = 1,
                TypeImgID = [4, 4, 4, 7],
                StopPosition = stop,
                AddScore = total,
            });
            Step(5.5f);
        }
    }

    [Fact]
    public void A_wheel_that_the_hall_forgets_gives_way_to_the_next_spin()
    {
        OpenWheel();
        Step(15.5f);
        Assert.Null(m_Role.Client.Stage.Find("UI_Trov_BonusGame"));
        Assert.True(IsReady);
    }

    [Fact]
    public void Spinning_by_itself_goes_on_until_the_player_ends_it()
    {
        Tap("Bottom/Auto");
        Answer(m_OneLine, result: 2, win: 500);
        Step(9);
        Answer(m_Nothing);
        Step(0.2f);
        Assert.Contains("Manual", Texts("Bottom/Auto"));
        Tap("Bottom/Auto");
        Step(4);
        // No spin is waiting for this reply, so the reels must stay still. Had the automatic spins
        // gone on, the button would now read Stop.
        Answer(m_Nothing);
        Step(0.2f);
        Assert.True(IsReady);
    }

    [Theory, InlineData(0.02f), InlineData(0.3f)]
    public void The_light_stops_where_the_hall_says_however_long_a_frame_lasts(float frame)
    {
        var light = new BonusGamexrMove(24, new Random(1));
        // The stops include the same position twice in a row and both ends of the ring, 0 and 23.
        // The lower limit of 1.8 seconds keeps the second 9 from counting as already reached.
        foreach (var stop in (int[])[5, 9, 9, 0, 23])
        {
            light.StartMove(stop);
            var seconds = 0f;
            for (; light.IsMoving; seconds += frame)
                light.Update(frame);
            Assert.Equal(stop, light.CurPos);
            Assert.InRange(seconds, 1.8f, 6);
        }
    }

    /// <summary>Wins a spin, and skips the animations until the win can be collected.</summary>
    private void Win(byte result, int sum)
    {
        Tap("Bottom/Start");
        // The reply carries one wheel round whatever the result is, so the result decides what
        // follows: 2 leads to Collect, 1 to the wheel. The first tap below stops the reels, the
        // second skips the showing of the win.
        Answer(m_OneLine, result, sum, rounds: 1);
        Step(0.1f);
        Tap("Bottom/Start");
        Step(0.1f);
        Assert.Contains("Skip", Texts("Bottom/Start"));
        Tap("Bottom/Start");
        Step(0.2f);
    }

    private void OpenWheel()
    {
        Win(result: 1, 5);
        Step(4.6f);
        Assert.NotNull(m_Role.Client.Stage.Find("UI_Trov_BonusGame"));
    }

    private void Step(float seconds) => m_Role.Client.Player.Step(seconds);

    private void Tap(string path) => m_Role.Client.Player.Tap(path);

    private IEnumerable<string> Texts(string path) => m_Role.Client.Player.Texts(path);

    private void Answer(byte[] grid, byte result = 0, int win = 0, byte rounds = 0) =>
        m_Role.Receive(CMD_LC_TrovTypeScroll, new LC_Trov_Cmd_Line
        {
            TypeImgID = grid,
            Result = result,
            WinScore = win,
            UserScore = 50_000 - win,
            VarnokGameCount = rounds,
        });
}
