/*
 * Drives the runner game's window in a simulated client, while the test plays the hall: Join,
 * Start and Over hand the hall's messages to the client, and FindSent fetches what the client
 * reports. The constructor joins the table, so a test begins at the ranking with its Enter button.
 * Begin then waits out the countdown, Fly steers, and Over delivers the hall's verdict on the
 * finished run. Time passes in simulated steps, so a distance follows from the seconds flown. The
 * ranking and the stored best are also tested directly, without a run.
 */
using Dorvane.Client.App;
using Dorvane.Client.Config;
using Dorvane.Client.Games.Runner;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Tests.Player;
using Dorvane.Engine.Input;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests.Games;

/// <summary>Tests the runner game's window. The hall's replies come in time, late or not at all.</summary>
public sealed class RunnerTests : IDisposable
{
    private const string Enter = "Center/EnterGame";
    private const string Back = "Top/Back";
    private const string Result = "Center/ResultPanel";
    private const string Exit = "Center/ExitPanel";

    /// <summary>
    /// The ID 7 comes back in the hall's messages, in the token and in the name of the score file.
    /// A change here has to be made there too.
    /// </summary>
    private readonly TestRole m_Role = new(new() { dwUserID = 7, NickName = "Nemo", dwGlobeNum = 50_000 });

    public RunnerTests() => Join();

    /// <summary>
    /// Works only while exactly one distance is on the screen, since Single fails otherwise.
    /// </summary>
    private int Distance => int.Parse(m_Role.Client.Player.Texts("Scores/CurDistance").Single());

    /// <summary>
    /// Zero is half height, and up is positive. The penguin's node must exist, so this can't be
    /// read once the run's scene is gone.
    /// </summary>
    private float Height => m_Role.Client.Stage.Find("Scene/Player")!.Place.Y;

    public void Dispose() => m_Role.Dispose();

    [Fact]
    public void A_run_counts_down_and_ends_with_what_it_touches()
    {
        Begin();
        Assert.Equal(0, Distance);
        Fly(4);
        // The run starts at 240 units a second and 20 units are a metre, so 4 seconds bring about
        // 48 m.
        Assert.InRange(Distance, 45, 55);
        // Nobody steers: the penguin falls and lies on the ground for a second. In that time the player can't leave the
        // run.
        Step(0.8f);
        var distance = Distance;
        Tap(Back);
        Assert.False(Sees(Exit));
        Step(1);
        Assert.Equal(distance, Distance);

        var report = m_Role.FindSent<CM_Pkt_SkellanGameOver>();
        // The reported time is the hall's start time plus the seconds since then by the monotonic clock, including the
        // countdown.
        Assert.Equal((distance, 1_000_008L), (report.nDistance, report.nTimestamp));
        // The token covers the player's ID 7, the seed 5 from Start, the distance and the time as
        // text. The hall computes it from the same values.
        Assert.Equal(RoleSkellan.MakeToken(7, 5, distance, "1000008"), report.szToken);
        Over();
        Assert.Contains($"{distance} m", m_Role.Client.Player.Texts(Result));
        Assert.Contains("No. 1", m_Role.Client.Player.Texts(Result));
        Tap(Result + "/confirmBtn");
        Step(0.5f);
        Assert.Contains($"{distance} m", m_Role.Client.Player.Texts("Center/BestDistance"));
        Assert.True(Sees(Enter));
    }

    [Fact]
    public void A_break_holds_the_run_and_whoever_thinks_too_long_has_left()
    {
        Begin();
        Fly(1);
        Tap(Back);
        var distance = Distance;
        var height = Height;
        // The hall repeats that the player may join. He is in the game already, so nothing changes.
        Join();
        Step(0.5f);
        // Both values must stand still: a distance that holds while the penguin goes on falling
        // would still ruin the run after the break.
        Assert.Equal((distance, height), (Distance, Height));
        Tap(Exit + "/CancelBtn");
        Fly(0.5f);
        Assert.True(Distance > distance);

        Tap(Back);
        distance = Distance;
        // Half a second more than the break may last. The run then ends by itself with the
        // distance it had when the break began, and the player leaves the table.
        Step(RoleSkellan.Config.PauseTime + 0.5f);
        Assert.Equal(distance, m_Role.FindSent<CM_Pkt_SkellanGameOver>().nDistance);
        m_Role.FindSent<CM_Pkt_SkellanRoleLeaveTable>();
        Assert.False(Sees("Scene/Player"));
        Over();
        // The player has left, so the hall's verdict may no longer open the result.
        Assert.False(Sees(Result));
    }

    [Fact]
    public void After_a_break_the_next_push_counts_though_the_mouse_has_just_clicked_there()
    {
        Begin();
        Fly(1);
        Tap(Back);
        Tap(Exit + "/CancelBtn");
        var height = Height;
        // The press comes at the pointer's own position, which is where CancelBtn was clicked just
        // before.
        m_Role.Client.Stage.Touches.Take(new(InputKind.Press, m_Role.Client.Stage.Touches.Pointer));
        // Without the push, the penguin would be no higher than before by now.
        Step(0.7f);
        Assert.True(Height > height + 50);
    }

    [Fact]
    public void A_frame_that_takes_long_does_not_carry_the_run_past_anything()
    {
        Begin();
        Fly(1);
        var distance = Distance;
        // This is a single frame of 4 seconds, not 4 seconds of play. At full length it would
        // carry the run about 48 m on, but no more than 2 m are allowed.
        m_Role.Client.Step(seconds: 4);
        Assert.InRange(Distance, distance, distance + 2);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void A_run_and_its_countdown_stand_while_the_machine_sleeps_or_something_is_asked(bool hasBegun)
    {
        Tap(Enter);
        // One second leaves the run in its countdown of three, and 3.5 seconds put it just behind
        // it. Both states have to survive the same interruptions.
        Start(hasBegun ? 3.5f : 1);
        Action[] interruptions =
        [
            static () => SceneMain.Instance.OnSlept(TimeSpan.FromSeconds(60)),
            () => m_Role.Client.Player.Press(Key.Escape),
            static () => Rewards.Show([], TipBox_0_ZiTi.Pay),
        ];
        foreach (var interrupt in interruptions)
        {
            interrupt();
            m_Role.Client.Step();
            var distance = Distance;
            Assert.True(Sees(Exit));
            // These 4 seconds must stay below PauseTime, or the run would be given up instead of
            // held.
            Step(4);
            Assert.Equal(distance, Distance);
            // Clears away whatever the interruption opened, a message or the reward box, so that
            // the tap reaches the button of the exit panel.
            GlobalEffectMgr.Instance.Message.ShutDown();
            m_Role.Client.Stage.Find("TipBox_0")?.Drop();
            Tap(Exit + "/CancelBtn");
            Fly(0.5f);
        }
        Fly(3);
        // Even the run that was stopped in its countdown has about 2.5 seconds of flight by now: 1
        // + 3 * 0.5 + 3 seconds, less the countdown of 3. That is some 30 m, so 10 m leave room.
        Assert.True(Distance > 10);
    }

    [Fact]
    public void Whoever_is_called_away_has_run_and_a_lost_report_goes_out_again_until_it_is_answered()
    {
        Begin();
        Fly(1);
        var distance = Distance;
        GlobalHallUIMgr.Instance.GameLogicMgr.ShutDown();
        Assert.Equal((uint)distance, RoleSkellan.Instance.OldScore.oldScore);
        var report = m_Role.FindSent<CM_Pkt_SkellanGameOver>();
        // Lets the clock go on, so that a report made anew would carry a later time. The equal
        // time and token below show that the first report is repeated as it was.
        Step(1);
        News.Instance.Tell(new LinkBack());
        var again = m_Role.FindSent<CM_Pkt_SkellanGameOver>();
        Assert.Equal((distance, report.nTimestamp, report.szToken), (again.nDistance, again.nTimestamp, again.szToken));

        Over();
        News.Instance.Tell(new LinkBack());
        RoleSkellan.Instance.OnLeaveRoom();
        m_Role.Sent<CM_Pkt_SkellanRoleLeaveTable>();
    }

    [Fact]
    public void A_run_counts_though_the_disk_is_full_and_one_that_the_hall_refuses_is_no_best()
    {
        var file = RuntimeInfo.Instance.GetLocalPath("SkellanDistance7.dat");
        // A folder with the file's name keeps the client from writing the file, as a full disk would.
        Directory.CreateDirectory(file + "/full");
        Begin();
        Fly(2);
        GlobalHallUIMgr.Instance.GameLogicMgr.ShutDown();
        var best = (uint)m_Role.FindSent<CM_Pkt_SkellanGameOver>().nDistance;
        Assert.Equal(best, RoleSkellan.Instance.OldScore.oldScore);
        Over();

        Directory.Delete(file, recursive: true);
        // The longer run counts at once, before the hall has judged it. The refusal has to bring
        // back the earlier best, not zero, both in the stored score and in the ranking.
        RoleSkellan.Instance.OnGameOver(best + 100);
        Assert.Equal(best + 100, RoleSkellan.Instance.OldScore.oldScore);
        m_Role.Receive(CMD_MC_SkellanGameOver, new MC_Pkt_SkellanGameOver
        {
            dwUserID = 7,
            byResult = (byte)ESkellanGameOverResult.SkellanGameOverResult_Wrong_Timestamp,
        });
        RoleSkellan.Instance.OldScore.LoadOldScore();
        Assert.Equal(best, RoleSkellan.Instance.OldScore.oldScore);
        Assert.Equal(best, RoleSkellan.Instance.Standings.GetBestRankDistance());
    }

    [Fact]
    public void A_silent_hall_leads_back_to_the_ranking_and_a_late_answer_still_counts_once()
    {
        Tap(Enter);
        Assert.False(Sees(Enter));
        // Long enough for the client to give up waiting for the start, which brings the Enter
        // button back. The start message that follows is the late answer, and it still begins a
        // run.
        Step(16);
        Assert.True(Sees(Enter));
        Start();
        Fly(4);
        var distance = Distance;
        // The same start message arrives a second time. If it began a new run, the distance would
        // be back near zero after the countdown. Nobody steers during these 3 seconds, so the
        // first run also comes to its end here.
        Start();
        Fly(0.2f);
        Assert.True(Distance >= distance);

        // The client doesn't wait forever for the reply to the end of a run either.
        Step(2);
        Step(16);
        Assert.True(Sees(Enter));
        Over();
        Assert.False(Sees(Result));
    }

    [Fact]
    public void A_log_off_in_the_middle_of_a_run_leaves_a_clean_next_one()
    {
        Begin();
        Fly(1);
        GlobalHallUIMgr.Instance.GameLogicMgr.ShutDown();
        GlobalHallUIMgr.Instance.ForgetLogOn();
        Step(1);
        Join();
        Begin();
        Fly(1);
        // One second at 12 m a second. Anything left over from the run before the log-off would
        // push the distance out of this range.
        Assert.InRange(Distance, 10, 15);
    }

    [Fact]
    public void The_ranking_knows_the_players_best_before_the_file_does()
    {
        // The hall's list still has 100 m for player 7. Enter raises that row to 300 m and sorts
        // it in before Bob, who has the same distance: on a tie, the player goes first.
        var ranking = new SkellanStandings(
            FishConfig.Instance,
            7,
            [new(0, 1, "Ann", 900), new(1, 2, "Bob", 300), new(2, 7, "Nemo", 100)]
        );
        ranking.Enter(300, "Nemo");
        Assert.Equal(
            [(0, 1u, 900u), (1, 7u, 300u), (2, 2u, 300u)],
            ranking.Rows.Select(static row => ((int)row.bIndex, row.dwUserID, row.distance))
        );

        // Behind 900, 300 and 300 m, a run of 50 m would be fourth. Ranks count from 1, unlike
        // bIndex, and the gap is 300 - 50 = 250 m.
        var worse = ranking.Judge(50, 0);
        Assert.Equal((4, 2, "SkellanResutTips5", 250), (worse.ThisRank, worse.BestRank, worse.Hint, worse.Gap));
        // A run of 600 m gets rank 2, like the player's best run of 300 m. But it is long enough for a share of the
        // prize pool: 18 % for this rank.
        var better = ranking.Judge(600, 10_000);
        Assert.Equal((2, "SkellanResutTips3", 1800), (better.ThisRank, better.Hint, better.Prize!.Coins!.Value));
    }

    /// <summary>The runner's result and the ranking after it must say the same.</summary>
    [Theory, InlineData(50, SkellanStandings.NoPlace), InlineData(100, 20)]
    public void A_best_run_below_a_full_list_has_no_place(uint best, int place)
    {
        var count = (int)RoleSkellan.Config.RankGetRewardIndex;
        // Fills the list completely, with distances from 99 + count down to 100 m. A best run of
        // 50 m lies below the last row and finds no place, while 100 m ties with the last row and
        // goes before it. The expected place depends on RankGetRewardIndex, so a change to the
        // configuration changes that row of the theory.
        var others = Enumerable
            .Range(0, count)
            .Select(i => new Skellan_Rank_Info((byte)i, (uint)(100 + i), "Ann", (uint)(99 + count - i)));
        var ranking = new SkellanStandings(FishConfig.Instance, 7, others);
        ranking.Enter(best, "Nemo");
        Assert.Equal(place, ranking.GetBestRankIndex());
        Assert.Equal(SkellanStandings.NoPlace, ranking.Judge(40, 0).ThisRank);
    }

    [Fact]
    public void The_best_run_lasts_until_the_days_prizes_are_given()
    {
        // Two objects stand for two sessions: what one saves, the other can only learn by loading
        // it. The 200 after the 300 must change nothing, as only a longer run is kept.
        var best = new SkellanOldScore();
        var later = new SkellanOldScore();
        best.SaveOldScore(300);
        best.SaveOldScore(200);
        later.LoadOldScore();
        Assert.Equal((300u, 300u), (best.oldScore, later.oldScore));

        m_Role.Client.Host.Time.Step(TimeSpan.FromDays(1));
        later.LoadOldScore();
        // This object still holds yesterday's 300 in memory. The 200 must replace it all the same,
        // because the day has changed.
        best.SaveOldScore(200);
        Assert.Equal((0u, 200u), (later.oldScore, best.oldScore));
    }

    private void Join()
    {
        m_Role.Receive(CMD_MC_SkellanRoleJoinTable, new MC_Pkt_SkellanRoleJoinTable { dwUserID = 7, byResult = 1 });
        Step(0.5f);
    }

    /// <summary>Starts a run and waits until the countdown is over.</summary>
    private void Begin()
    {
        Tap(Enter);
        Start();
    }

    /// <summary>
    /// The default lies just behind the countdown of three seconds. A smaller value leaves the
    /// countdown running. The seed and the time are fixed, and the test of the report computes its
    /// expected token and time from them.
    /// </summary>
    private void Start(float seconds = 3.02f)
    {
        m_Role.Receive(CMD_MC_SkellanGameStart, new MC_Pkt_SkellanGameStart
        {
            dwUserID = 7,
            nRandSeed = 5,
            nTimestamp = 1_000_000,
        });
        Step(seconds);
    }

    /// <summary>
    /// Leaves byResult at 0, with which the run counts. A test of a refusal has to send its own
    /// message.
    /// </summary>
    private void Over()
    {
        m_Role.Receive(CMD_MC_SkellanGameOver, new MC_Pkt_SkellanGameOver { dwUserID = 7 });
        Step(0.1f);
    }

    /// <summary>Keeps the penguin at half height, where the water is empty at the start of a run.</summary>
    private void Fly(float seconds)
    {
        // Looks at the height every tenth of a second and presses only below the middle, so the
        // penguin bobs around it. The release comes after the loop: from then on it falls, and a
        // test that goes on without steering ends the run.
        for (var time = 0f; time < seconds; time += 0.1f)
        {
            if (Height < 0)
                m_Role.Client.Stage.Touches.Take(new(InputKind.Press, default));
            Step(0.1f);
        }
        m_Role.Client.Stage.Touches.Take(new(InputKind.Release, default));
    }

    private void Step(float seconds)
    {
        const float breath = 2;
        // Goes in pieces of at most 2 seconds and keeps the link alive before each one, since a
        // long wait would otherwise look like a lost connection. 16 seconds become 8 pieces, and 0
        // does nothing.
        for (; seconds > 0; seconds -= breath)
        {
            m_Role.KeepLink();
            m_Role.Client.Player.Step(Math.Min(seconds, breath));
        }
    }

    private void Tap(string path) => m_Role.Client.Player.Tap(path);

    private bool Sees(string path) => m_Role.Client.Stage.Find(path) is not null;
}
