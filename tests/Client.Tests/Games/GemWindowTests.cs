/*
 * Drives the gem game's windows through a simulated client, with the test itself speaking for the
 * hall. The constructor lets the player in and reports a fresh game; from then on Stand reports a
 * stage and Answer the result of a round, while Tap and Step act as the player and the clock.
 * Nothing moves between steps, so the order of messages, taps and steps decides whether a reply
 * counts as timely, late or doubled. Results are read from the stage: whether the start button is
 * enabled, how many locks are open and what the labels say.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Games.Gems;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Resources;
using Dorvane.Client.Tests.Player;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests.Games;

/// <summary>Tests the gem game's windows. The hall's replies come in time, late, twice or not at all.</summary>
public sealed class GemWindowTests : IDisposable
{
    private const string Start = "Right/BtnStart";
    private const string Hosting = "Right/BtnHosting";
    private const string Held = "Right/CurGameLabel";

    /// <summary>
    /// The purse of 50,000 is the base for later gold messages, which carry a change and not a new
    /// balance.
    /// </summary>
    private readonly TestRole m_Role = new(new() { dwUserID = 7, NickName = "Nemo", dwGlobeNum = 50_000 });

    /// <summary>
    /// The permission to join comes before the stage, as tests that log on again repeat it. Stage 0
    /// with 15 missing keys and no held gold is a new game.
    /// </summary>
    public GemWindowTests()
    {
        m_Role.Receive(CMD_LC_QuibRoleJoinTable, new LC_Cmd_QuibRoleJoinTable { Result = true });
        Stand(0, 15, 0);
        Step(0.5f);
    }

    /// <summary>
    /// Also false while the button does not exist, so a closed window never counts as ready.
    /// </summary>
    private bool IsReady => m_Role.Client.Stage.Find(Start)?.Need<PushButton>().IsEnabled ?? false;

    /// <summary>
    /// A lock counts only when it is wholly transparent; one that is still fading is left out.
    /// </summary>
    private int OpenLocks => m_Role.Client.Stage.Find("Center/Box")!.Children.Count(static box => box.Alpha == 0);

    public void Dispose() => m_Role.Dispose();

    [Fact]
    public void Keys_open_locks_groups_fill_the_list_and_the_hall_says_what_is_held()
    {
        Tap(Start);
        var bet = m_Role.FindSent<CL_QuibRoleBetGlobel>();
        Assert.Equal((5, 100u), (bet.Num, bet.PerGlobel));
        // The first column begins with two keys, which are cleared first. The four pieces of white jade above them then
        // form a group.
        Answer(held: 777, "0 0 1 1 1 1 2 3", "2 3 4 5 2 3 4 5", "3 4 5 2 3 4 5 2", "4 5 2 3 4 5 2 3");
        Step(9);
        Assert.Equal(2, OpenLocks);
        Assert.Equal(5, Texts("Left/List").Count(static text => text == "40"));
        Step(12);
        Assert.True(IsReady);
        // The 777 comes from the message and has no relation to the gems sent, which shows that
        // the label takes the hall's figure and not a sum made by the client.
        Assert.Equal(["777"], Texts(Held));
    }

    [Theory, InlineData(500, true), InlineData(499, false)]
    public void What_the_room_holds_helps_to_pay_just_the_price_of_a_round(int gold, bool plays)
    {
        Stand(0, 15, 100);
        // The message carries the difference: for 500 it is 500 - 100 - 50,000 = -49,600, which
        // leaves 400 in the purse. With the 100 held, that is just the price of five lines at 100.
        m_Role.Receive(CMD_LC_ChangeRoleGlobe, new LC_Cmd_ChangeRoleGlobe { dwGlobeNum = gold - 100 - 50_000 });
        Step(0.1f);
        Tap(Start);
        Answer(held: 5);
        Step(0.2f);
        // A running round disables the button. With 499 no bet goes out, and the button stays
        // enabled even though a result arrives.
        Assert.Equal(!plays, IsReady);
    }

    [Fact]
    public void A_silent_hall_gives_the_button_back_and_a_late_answer_plays_once()
    {
        Tap(Start);
        // Longer than the client waits for an answer, so the button comes back without one.
        Step(16);
        Assert.True(IsReady);
        // The first answer is late but still belongs to the bet and is played. The second has no
        // bet left to belong to, so its 6 must not reach the label.
        Answer(held: 5);
        Answer(held: 6);
        Step(0.2f);
        Assert.False(IsReady);
        Step(9);
        Assert.True(IsReady);
        Assert.Equal(["5"], Texts(Held));

        Tap(Hosting);
        Step(7);
        Assert.True(IsReady);
    }

    [Fact]
    public void A_stage_that_comes_in_the_middle_of_a_round_waits_for_its_end()
    {
        Tap(Start);
        Answer(held: 5);
        Step(1);
        Stand(1, 4, 900);
        Step(0.1f);
        Assert.Equal(0, OpenLocks);
        Step(9);
        // Stage 1 has the 15 locks of the finished level open, and 15 - 4 = 11 of its own: 26
        // together. Before the round's end none of them may show.
        Assert.Equal(26, OpenLocks);
        Assert.Equal("900", Texts(Held).Single());
        Assert.Equal("Level 2", Texts("Center/LevleTtileSprite").Single());
    }

    /// <summary>
    /// The values lie below the range, above it, and so high that multiplying by 15 keys would
    /// overflow. Only the stage is replaced by 0; the 11 missing keys and the held gold still
    /// apply, so 4 locks are open.
    /// </summary>
    [Theory, InlineData(-1), InlineData(7), InlineData(int.MaxValue)]
    public void A_stage_that_does_not_exist_counts_as_the_first(int stage)
    {
        Stand(stage, 11, 900);
        Assert.Equal(4, OpenLocks);
        Assert.Equal("900", Texts(Held).Single());
        Assert.Equal("Level 1", Texts("Center/LevleTtileSprite").Single());
    }

    [Fact]
    public void A_log_off_in_the_middle_of_a_round_leaves_a_clean_next_one()
    {
        Tap(Start);
        Answer(held: 5);
        Step(1);
        // Both calls are needed to play a log-off: the first closes the windows in the middle of
        // the round, the second drops the state of the log-on. Whatever the old round left running
        // gets a second to do harm before the player joins again.
        GlobalHallUIMgr.Instance.GameLogicMgr.ShutDown();
        GlobalHallUIMgr.Instance.ForgetLogOn();
        Step(1);
        m_Role.Receive(CMD_LC_QuibRoleJoinTable, new LC_Cmd_QuibRoleJoinTable { Result = true });
        Stand(0, 12, 5);
        Step(0.5f);
        Assert.Equal((true, 3), (IsReady, OpenLocks));
        Tap(Start);
        Answer(held: 8);
        Step(9);
        Assert.Equal((true, "8"), (IsReady, Texts(Held).Single()));
    }

    [Fact]
    public void The_ball_waits_for_the_hall_falls_once_and_a_new_game_begins()
    {
        // All locks of the last level are open. The hall may report this in two ways: as stage 2 without missing keys,
        // or as stage 3.
        Stand(2, 0, 5000);
        Step(0.1f);
        Assert.Equal(45, OpenLocks);
        Assert.NotNull(m_Role.Client.Stage.Find("DiamondParents/EndSprite"));
        Tap(Start);
        Step(0.5f);
        Tap("QuibFinalGet/BtnBegin");
        // Nobody answers the first request for the ball, so this wait lets it lapse.
        Step(16);
        // The connection was lost, and the hall reports the stage again.
        Stand(3, 15, 5000);
        Step(0.1f);
        Tap("QuibFinalGet/BtnBegin");
        // The target is an index from 0, so 2 picks 7,500, which is 150 % of the 5,000 held.
        m_Role.Receive(CMD_LC_MG_QuibRoleGameInfo, new CL_QuibGameInfo
        {
            Result = true,
            pData = new ushort[60],
            pDragonBall = [1, 2, 7500, 4, 5],
            cTarget = 2,
        });
        Step(8);
        Assert.Contains("5000x150%", Texts("QuibFinalGet/ShowGet"));
        Assert.Contains("7,500", Texts("QuibFinalGet/ShowGet"));
        Tap("ShowGet/OnBtnConfirm");
        Step(3);
        Assert.Null(m_Role.Client.Stage.Find("QuibFinalGet"));
        Assert.Equal((true, 0, "0"), (IsReady, OpenLocks, Texts(Held).Single()));
    }

    [Fact]
    public void A_ball_that_fell_while_the_link_was_lost_leaves_no_window_behind()
    {
        Stand(3, 15, 5000);
        Step(0.1f);
        Tap(Start);
        Step(0.5f);
        Tap("QuibFinalGet/BtnBegin");
        // A fresh game can only mean that the ball has already been paid, so the window that still
        // waits for it must go.
        Stand(0, 15, 0);
        Step(0.5f);
        Assert.Null(m_Role.Client.Stage.Find("QuibFinalGet"));
        Assert.Equal((true, 0), (IsReady, OpenLocks));
    }

    [Fact]
    public void Gold_that_was_taken_while_the_link_was_lost_is_asked_for_until_the_hall_has_heard()
    {
        RoleQuib.Instance.OnLeaveCarTable(0);
        Assert.Equal(0, m_Role.FindSent<CL_Cmd_QuibRoleLeaveTable>().bSave);
        News.Instance.Tell(new LinkBack());
        // The hall has not confirmed the payout yet, so the request is repeated when the link
        // returns.
        Assert.Equal(0, m_Role.Sent<CL_Cmd_QuibRoleLeaveTable>().bSave);
        // The report of a fresh game serves as the confirmation. After it the returning link
        // repeats nothing, and the join is the next request expected.
        Stand(0, 15, 0);
        News.Instance.Tell(new LinkBack());
        RoleQuib.Instance.OnJoinRoom();
        m_Role.Sent<CL_QuibRoleJoinTable>();
    }

    [Fact]
    public void Who_is_refused_hears_how_much_gold_it_takes()
    {
        GlobalHallUIMgr.Instance.GameLogicMgr.ShutDown();
        m_Role.Me.SetRoleInfo(new() { dwUserID = 7, dwGlobeNum = 500 });
        // Result keeps its default of false, which is the refusal.
        m_Role.Receive(CMD_LC_QuibRoleJoinTable, new LC_Cmd_QuibRoleJoinTable());
        Assert.StartsWith("You need 10,000 gold", m_Role.Tip);
    }

    /// <summary>
    /// The pushes that lead the ball to a target are configured for the present pegs. After a peg is moved, new ones
    /// are needed.
    /// </summary>
    [Theory, InlineData(20), InlineData(144)]
    public void The_ball_reaches_its_target_on_every_way_and_at_every_frame_rate(int rate)
    {
        // Loaded once; each way gets its own copy, so that no ball starts where the one before it
        // ended.
        var template = ResManager.Instance.LoadLayout(typeof(QuibFinalGet))!;
        var ways = RoleQuib.Config.DragLineDic;
        Assert.Equal([1, 2, 3, 4, 5], ways.Keys.Order().Select(static target => (int)target));
        Assert.All(ways.Values, static target => Assert.True(target.Count >= 3));
        foreach (var way in ways.Values.SelectMany(static target => target))
        {
            var window = template.CopyUnder(m_Role.Client.Stage.Windows);
            var ball = new QuibDragBall(window.At("Panel"));
            var isDown = false;
            ball.StartShow(way, () => isDown = true);
            // Eight seconds of play at most: 160 frames at 20 a second, 1,152 at 144. A ball that
            // gets stuck thus fails the test and doesn't hang it.
            for (var frame = 0; frame < 8 * rate && !isDown; frame++)
                ball.Update(1f / rate);
            Assert.True(isDown);
            var label = window.At($"Percent/Label{way.LineID - 1}").Place.X;
            Assert.InRange(window.At("Panel/DragBall").Place.X - label, -56, 56);
            window.Drop();
        }
    }

    private void Step(float seconds) => m_Role.Client.Player.Step(seconds);

    private void Tap(string path) => m_Role.Client.Player.Tap(path);

    private IEnumerable<string> Texts(string path) => m_Role.Client.Player.Texts(path);

    /// <summary>
    /// The second argument is the number of keys still missing on this stage, not of those found.
    /// </summary>
    private void Stand(int stage, int keys, int held) =>
        m_Role.Receive(CMD_LC_QuibGetStageAndBrickLeft, new LC_Cmd_GetStageAndBrickLeft
        {
            Stage = stage,
            BrickLeft = keys,
            GlobelSum = held,
        });

    /// <summary>Sends the result of a round.</summary>
    /// <param name="held">Gold that the game holds after the round.</param>
    /// <param name="stacks">The first gems of each column, the lowest first. Without any, no gems form a group.</param>
    private void Answer(uint held, params string[] stacks)
    {
        // Neighbours in a column differ by 1 and in a row by 2, counted modulo 5, so no two are
        // alike. Column 0 begins 1, 2, 3 and column 1 begins 3, 4, 5. The values run from 1 to 5,
        // so there is no key, which is 0.
        var board = Enumerable
            .Range(0, QuibStacks.Count)
            .Select(static x =>
                Enumerable.Range(0, QuibStacks.High).Select(y => (DiamondType)((x * 2 + y) % 5 + 1)).ToArray()
            )
            .ToArray();
        // Overwrites only the lowest gems of the given columns; those above and the other columns
        // keep the pattern.
        foreach (var (x, stack) in stacks.Index())
            stack.Split(' ').Select(static gem => (DiamondType)int.Parse(gem)).ToArray().CopyTo(board[x], 0);
        var info = new CL_QuibGameInfo
        {
            Result = true,
            lNowPoint = held,
            pDragonBall = new uint[5],
        };
        QuibStacks.Zip(board, info);
        m_Role.Receive(CMD_LC_MG_QuibRoleGameInfo, info);
    }
}
