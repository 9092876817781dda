/*
 * Checks the game's clock, which is set from outside by SetSystemTime and then runs on its own.
 * The tests move the host's time by hand: its time of day, its steady clock and its time zone are
 * all under their control. The last one covers the daily reset, where GetRefreshEndTime and
 * GameDay must agree on the hour at which a day begins.
 */
using Dorvane.Client.App;
using Dorvane.Client.Config;

namespace Dorvane.Client.Tests.App;

public class SystemTimeTests : IDisposable
{
    private readonly TestClient m_Client = new();

    private static SystemTime Time => SystemTime.Instance;

    public void Dispose() => m_Client.Dispose();

    [Fact]
    public void Setting_the_devices_clock_moves_no_game_time()
    {
        // The year comes without its century, so 26 stands for 2026.
        Time.SetSystemTime(26, 7, 1, 12, 1, 30);
        m_Client.Host.Time.SetTimeOfDay(new(2031, 1, 1, 0, 0, 0, TimeSpan.Zero));
        m_Client.Step(frames: 100, seconds: 0.1f);
        // 100 frames of 0.1 seconds make 10 seconds, from 12:01:30 to 12:01:40, although the
        // device now claims to be in 2031. The tolerance takes up the rounding of 0.1f.
        Assert.Equal(new DateTime(2026, 7, 1, 12, 1, 40), Time.GetSystemDateTime, TimeSpan.FromMilliseconds(1));
        Assert.Equal(10, Time.GetOnlineSec());
    }

    // On some machines the monotonic clock stops during a sleep, on others it goes on.
    [Theory, InlineData(0), InlineData(5)]
    public void Game_time_goes_on_while_the_machine_sleeps(int minutesOnTheSteadyClock)
    {
        m_Client.Step();
        Time.SetSystemTime(26, 7, 1, 12, 0, 0);
        // With 5, the steady clock has already counted the sleep before OnSlept reports it. Game
        // time must still move by 5 minutes and not by 10.
        m_Client.Host.Time.Step(TimeSpan.FromMinutes(minutesOnTheSteadyClock));
        SceneMain.Instance.OnSlept(TimeSpan.FromMinutes(5));
        Assert.Equal(new DateTime(2026, 7, 1, 12, 5, 0), Time.GetSystemDateTime, TimeSpan.FromMilliseconds(1));
    }

    [Theory, InlineData(1), InlineData(7)]
    public void Seconds_since_1970_are_right_in_winter_and_in_summer(byte month)
    {
        // Builds a zone of its own, so the result doesn't depend on the machine: UTC+1, and UTC+2
        // from 30 March to 30 October. Noon is thus 11:00 UTC in January and 10:00 UTC in July.
        var summerBegins = TimeZoneInfo.TransitionTime.CreateFixedDateRule(new(1, 1, 1, 2, 0, 0), month: 3, day: 30);
        var summerEnds = TimeZoneInfo.TransitionTime.CreateFixedDateRule(new(1, 1, 1, 3, 0, 0), month: 10, day: 30);
        var summerTime = TimeZoneInfo.AdjustmentRule.CreateAdjustmentRule(
            DateTime.MinValue.Date, DateTime.MaxValue.Date, TimeSpan.FromHours(1), summerBegins, summerEnds
        );
        m_Client.Host.Time.Zone = TimeZoneInfo.CreateCustomTimeZone(
            "Test", TimeSpan.FromHours(1), "Test", "Test", "Summer", [summerTime]
        );
        Time.SetSystemTime(26, month, 15, 12, 0, 0);
        var utc = new DateTimeOffset(2026, month, 15, 12, 0, 0, TimeSpan.FromHours(month == 7 ? 2 : 1));
        Assert.Equal(utc.ToUnixTimeSeconds(), Time.GetSystemTimeTotalSecond());
        // The way back must give the same local time, so both directions have to use the same
        // offset.
        Assert.Equal(Time.GetSystemDateTime, Time.GetDateTimeByTotalSec(Time.GetSystemTimeTotalSecond()));
    }

    /// <summary>
    /// AddDays throws if the result lies beyond the year 9999. The largest number of seconds must
    /// therefore give a date at least 30 days before that end.
    /// </summary>
    [Fact]
    public void Days_can_be_added_to_what_never_ends() =>
        Assert.Equal(9999, Time.GetDateTimeByTotalSec(long.MaxValue).AddDays(30).Year);

    [Fact]
    public void A_reset_moment_belongs_to_the_next_day()
    {
        var day = new DateTime(2026, 7, 1);
        FishConfig.Instance.m_FishUpdate.UpdateHour = 5;
        Assert.Equal(day.AddHours(5), Time.GetRefreshEndTime(day.AddHours(5).AddSeconds(-1)));
        // At 5:00 sharp the reset has already happened, so the next one is a day later. One second
        // earlier it was still to come.
        Assert.Equal(day.AddDays(1).AddHours(5), Time.GetRefreshEndTime(day.AddHours(5)));

        // The game's day begins at 5:00: a gift taken at 4:30 still counts as today's at 4:54, and as yesterday's at
        // 5:00.
        var taken = day.AddHours(4.5);
        var before = GameDay.At(day.AddHours(4.9));
        var after = GameDay.At(day.AddHours(5));
        // At 4:54 on 1 July the game's date is still 30 June, and it changes at 5:00.
        Assert.Equal((true, day.AddDays(-1)), (before.HasSeen(taken), before.Date));
        Assert.Equal((false, day), (after.HasSeen(taken), after.Date));
    }
}
