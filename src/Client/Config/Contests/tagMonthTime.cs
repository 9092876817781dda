namespace Dorvane.Client.Config;

/// <summary>
/// When a contest takes place: every day or once a week, with one or several runs in a row. Each run has a time for
/// signing up and a time for the game. Times of day are the server's, and durations are minutes. All methods get the
/// current time from the caller, so that the hall and its clients get the same results.
/// </summary>
public sealed class tagMonthTime
{
    private const byte EveryDay = 8;

    public byte ID;

    /// <summary>The day of the week: 0 for Sunday to 6 for Saturday, or 8 for every day.</summary>
    public byte BeginWeek;

    public byte BeginHour;
    public byte BeginMin;

    /// <summary>Duration of a run.</summary>
    public ushort AllLastMin;

    /// <summary>Pause from the end of a run to the start of the next.</summary>
    public ushort WriteLastMin;

    /// <summary>Time from the start of a run until players can sign up.</summary>
    public ushort SignWriteMin;

    public ushort SignLastMin;

    /// <summary>Time from the start of a run until its game begins and players can enter.</summary>
    public ushort StarWriteMin;

    public ushort SratLastMin;

    /// <summary>True if there are <see cref="RunSum"/> runs in a row, false if there is only one.</summary>
    public bool IsContinue;

    public ushort RunSum;

    private TimeSpan Period => TimeSpan.FromDays(BeginWeek == EveryDay ? 1 : 7);

    /// <summary>Time from the start of a run to the start of the next; 0 if there is only one.</summary>
    private int RunIntervalMinutes => IsContinue ? AllLastMin + WriteLastMin : 0;

    private int RunCount => IsContinue ? RunSum : 1;

    /// <summary>Returns when the latest series of runs began.</summary>
    public DateTime GetBeginTime(DateTime now)
    {
        var days = BeginWeek == EveryDay ? 0 : (int)now.DayOfWeek - BeginWeek;
        var minutes = (BeginHour * 60) + BeginMin;
        var begin = now.Date.AddDays(-days).AddMinutes(minutes);
        if (begin > now)
            begin -= Period;
        return begin;
    }

    public bool IsInSignTime(DateTime now) => IsIn(now, SignWriteMin, SignLastMin);

    public bool IsInStarTime(DateTime now) => IsIn(now, StarWriteMin, SratLastMin);

    /// <summary>Whether a game begins in this minute.</summary>
    public bool IsBeginStar(DateTime now) => IsIn(now, StarWriteMin, Math.Min(SratLastMin, (ushort)1));

    /// <summary>Returns the start of the open sign-up, or else of the next one.</summary>
    public DateTime GetNowOrNextSignTime(DateTime now) => GetNowOrNext(now, SignWriteMin, SignLastMin);

    /// <summary>Returns the start of the running game, or else of the next one.</summary>
    public DateTime GetNowOrNextStarTime(DateTime now) => GetNowOrNext(now, StarWriteMin, SratLastMin);

    /// <summary>
    /// Returns the start of the last game that has been over for at least <paramref name="writeTimeMin"/> minutes.
    /// </summary>
    public DateTime GetMaxNearEndMonthTime(DateTime now, uint writeTimeMin)
    {
        // From the start of a run to the end of its game.
        var minutesToEnd = StarWriteMin + SratLastMin;
        // The latest start of a run whose game has been over for that long.
        var latestRunStart = now.AddMinutes(-writeTimeMin - minutesToEnd);
        // Each day or week has one run, or several at equal intervals.
        var firstRunStart = GetBeginTime(now);
        while (firstRunStart > latestRunStart)
            firstRunStart -= Period;
        if (RunIntervalMinutes == 0)
            return firstRunStart.AddMinutes(StarWriteMin);

        var lastRun = Math.Max(RunCount, 1) - 1;
        var minutes = (int)(latestRunStart - firstRunStart).TotalMinutes;
        var run = Math.Min(minutes / RunIntervalMinutes, lastRun);
        var runStart = firstRunStart.AddMinutes(run * RunIntervalMinutes);
        return runStart.AddMinutes(StarWriteMin);
    }

    /// <summary>Whether the sign-up or game of a run is open.</summary>
    /// <param name="from">Minutes from the start of the run until it opens.</param>
    /// <param name="length">How many minutes it stays open.</param>
    private bool IsIn(DateTime now, int from, int length)
    {
        var (_, run, minute) = FindRun(now);
        var isInRun = run < RunCount && minute < AllLastMin;
        return isInRun && minute >= from && minute < from + length;
    }

    /// <summary>Returns the start of the open sign-up or game, or else of the next one.</summary>
    /// <param name="from">Minutes from the start of the run until it opens.</param>
    /// <param name="length">How many minutes it stays open.</param>
    private DateTime GetNowOrNext(DateTime now, int from, int length)
    {
        // Several runs without any length are a mistake in the table: the contest never takes place.
        if (IsContinue && RunIntervalMinutes == 0)
            return default;
        var (firstRunStart, run, minuteOfRun) = FindRun(now);
        // Nothing stays open beyond the end of the run.
        var closingMinute = Math.Min(from + length, AllLastMin);
        var isOver = minuteOfRun >= closingMinute;
        if (isOver)
            run++;
        var runStart = firstRunStart.AddMinutes(run * RunIntervalMinutes);
        // After the last run comes the first one of the next day or week.
        if (run >= RunCount)
            runStart = firstRunStart + Period;
        return runStart.AddMinutes(from);
    }

    /// <summary>
    /// Returns the start of the first run, the index of the run at a moment, and the minute in that run. If there are
    /// several runs, the last half second of a minute counts as the next minute.
    /// </summary>
    private (DateTime FirstRunStart, int Run, int Minute) FindRun(DateTime now)
    {
        var firstRunStart = GetBeginTime(now);
        var seconds = (now - firstRunStart).TotalSeconds;
        if (IsContinue)
            seconds = Math.Round(seconds);
        var minutes = (int)seconds / 60;
        if (RunIntervalMinutes == 0)
            return (firstRunStart, 0, minutes);
        return (firstRunStart, minutes / RunIntervalMinutes, minutes % RunIntervalMinutes);
    }
}
