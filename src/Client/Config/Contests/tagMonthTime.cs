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
    private int RunLength => IsContinue ? AllLastMin + WriteLastMin : 0;

    private int Runs => IsContinue ? RunSum : 1;

    /// <summary>Returns when the latest series of runs began.</summary>
    public DateTime GetBeginTime(DateTime now)
    {
        var days = BeginWeek == EveryDay ? 0 : (int)now.DayOfWeek - BeginWeek;
        var begin = now.Date.AddDays(-days).AddMinutes((BeginHour * 60) + BeginMin);
        return begin > now ? begin - Period : begin;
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
        var latest = now.AddMinutes(-writeTimeMin - StarWriteMin - SratLastMin);
        var begin = GetBeginTime(now);
        while (begin > latest)
            begin -= Period;
        if (RunLength == 0)
            return begin.AddMinutes(StarWriteMin);

        var lastRun = Math.Max(Runs, 1) - 1;
        var run = Math.Min((int)(latest - begin).TotalMinutes / RunLength, lastRun);
        return begin.AddMinutes((run * RunLength) + StarWriteMin);
    }

    private bool IsIn(DateTime now, int from, int length)
    {
        var (_, run, minute) = PlaceOf(now);
        var isInRun = run < Runs && minute < AllLastMin;
        return isInRun && minute >= from && minute < from + length;
    }

    private DateTime GetNowOrNext(DateTime now, int from, int length)
    {
        if (IsContinue && RunLength == 0)
            return default;
        var (begin, run, minute) = PlaceOf(now);
        var isOver = minute >= Math.Min(from + length, AllLastMin);
        if (isOver)
            run++;
        var runBegin = run < Runs ? begin.AddMinutes(run * RunLength) : begin + Period;
        return runBegin.AddMinutes(from);
    }

    /// <summary>
    /// Returns the start of the first run, the index of the run at a moment, and the minute in that run. If there are
    /// several runs, the last half second of a minute counts as the next minute.
    /// </summary>
    private (DateTime Begin, int Run, int Minute) PlaceOf(DateTime now)
    {
        var begin = GetBeginTime(now);
        var seconds = (now - begin).TotalSeconds;
        var minutes = (int)(IsContinue ? Math.Round(seconds) : seconds) / 60;
        return RunLength == 0 ? (begin, 0, minutes) : (begin, minutes / RunLength, minutes % RunLength);
    }
}
