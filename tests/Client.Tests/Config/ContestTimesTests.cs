/*
 * Checks the calendar of contests: when players can sign up, when a game runs and which ranking is
 * the latest. Runs builds small schedules whose times are minutes counted from the start of a run,
 * and the table asks them about moments close to their limits. The last test goes through the
 * shipped contests instead and looks for gaps between them.
 */
using Dorvane.Client.Config;

namespace Dorvane.Client.Tests.Config;

/// <summary>When contests are open. The hall and the clients use the same code.</summary>
public class ContestTimesTests
{
    /// <summary>
    /// Day 8 means every day and 1 means Monday. "all day" repeats every 25 + 5 minutes, so its 48
    /// runs fill exactly 24 hours. "at midnight" begins at 23:50, so its game belongs to the next
    /// date.
    /// </summary>
    private static readonly Dictionary<string, tagMonthTime> m_Times = new()
    {
        ["all day"] = Runs(8, 0, 0, 48, all: 25, gap: 5, sign: (0, 5), play: (5, 20)),
        ["at midnight"] = Runs(8, 23, 50, 0, all: 60, gap: 0, sign: (0, 10), play: (10, 50)),
        ["on Monday"] = Runs(1, 10, 0, 0, all: 60, gap: 0, sign: (10, 20), play: (30, 30)),
        ["three runs"] = Runs(8, 20, 0, 3, all: 50, gap: 10, sign: (0, 5), play: (5, 45)),
    };

    /// <summary>
    /// The last column is the start of the latest game whose ranking is available: one that ended at least ten minutes
    /// ago.
    /// </summary>
    [Theory]
    [InlineData("all day", "2024-02-29 23:59:40", false, false, "2024-03-01 00:05", "2024-02-29 23:05")]
    [InlineData("all day", "2024-03-01 00:05:00", false, true, "2024-03-01 00:05", "2024-02-29 23:35")]
    [InlineData("at midnight", "2024-12-31 23:50:40", true, false, "2025-01-01 00:00", "2024-12-31 00:00")]
    [InlineData("at midnight", "2025-01-01 00:49:59", false, true, "2025-01-01 00:00", "2024-12-31 00:00")]
    [InlineData("at midnight", "2025-01-01 01:00:00", false, false, "2025-01-02 00:00", "2025-01-01 00:00")]
    [InlineData("on Monday", "2024-05-05 09:00:00", false, false, "2024-05-06 10:30", "2024-04-29 10:30")]
    [InlineData("on Monday", "2024-05-06 10:05:00", false, false, "2024-05-06 10:30", "2024-04-29 10:30")]
    [InlineData("three runs", "2024-05-08 22:30:00", false, true, "2024-05-08 22:05", "2024-05-08 21:05")]
    [InlineData("three runs", "2024-05-08 23:05:00", false, false, "2024-05-09 20:05", "2024-05-08 22:05")]
    public void A_moment_has_its_sign_up_its_game_and_its_last_ranking(
        string contest,
        string moment,
        bool canSign,
        bool canPlay,
        string next,
        string last
    )
    {
        var time = m_Times[contest];
        var now = DateTime.Parse(moment, null);
        Assert.Equal((canSign, canPlay), (time.IsInSignTime(now), time.IsInStarTime(now)));
        // While a game runs, its own start is returned: at 22:30 that is 22:05, not the next day.
        Assert.Equal(DateTime.Parse(next, null), time.GetNowOrNextStarTime(now));
        // Exactly ten minutes are enough: at 00:05 the game that ended at 23:55 counts, but at
        // 23:59:40 it doesn't yet, and the one from 23:05 is returned.
        Assert.Equal(DateTime.Parse(last, null), time.GetMaxNearEndMonthTime(now, 10));
    }

    /// <summary>Uses the contests as shipped.</summary>
    [Fact]
    public void Nobody_waits_longer_than_half_an_hour_for_a_game_that_he_can_sign_up_for()
    {
        using var hall = new TestHall();
        var contests = hall.Hall.Config.m_MatchInfo.m_MonthMap.Values;
        // The span holds a leap day and the change of a month. Steps of 7 minutes don't divide an
        // hour, so the moments move through all its minutes. A single contest must meet both
        // conditions.
        for (var now = new DateTime(2024, 2, 28); now.Month < 4; now = now.AddMinutes(7))
            Assert.Contains(contests, contest =>
                contest.GetSignWindow(now).Begin <= now.AddMinutes(30)
                && contest.GetStarWindow(now).Begin <= now.AddMinutes(30)
            );
    }

    /// <summary>
    /// With 0 runs the contest takes place once on its day. Otherwise a new run starts every all +
    /// gap minutes.
    /// </summary>
    private static tagMonthTime Runs(
        byte day,
        byte hour,
        byte minute,
        ushort runs,
        ushort all,
        ushort gap,
        (ushort From, ushort Length) sign,
        (ushort From, ushort Length) play
    ) =>
        new()
        {
            ID = 1,
            BeginWeek = day,
            BeginHour = hour,
            BeginMin = minute,
            IsContinue = runs > 0,
            RunSum = runs,
            AllLastMin = all,
            WriteLastMin = gap,
            SignWriteMin = sign.From,
            SignLastMin = sign.Length,
            StarWriteMin = play.From,
            SratLastMin = play.Length,
        };
}
