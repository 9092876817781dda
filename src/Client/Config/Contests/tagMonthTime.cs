namespace Dorvane.Client.Config;

/// <summary>
/// When a contest runs. Times of day are the server's, lengths are minutes. All answers are about a moment, so the hall and its clients reckon alike.
/// </summary>
public sealed class tagMonthTime
{
    private const byte EveryDay = 8;

    public byte ID;

    /// <summary>0 Sunday to 6 Saturday; 8 every day.</summary>
    public byte BeginWeek;

    public byte BeginHour;
    public byte BeginMin;

    /// <summary>How long a run lasts.</summary>
    public ushort AllLastMin;

    /// <summary>From the end of a run to the start of the next.</summary>
    public ushort WriteLastMin;

    /// <summary>The sign-up opens so long after a run's start.</summary>
    public ushort SignWriteMin;

    public ushort SignLastMin;

    /// <summary>Players may enter so long after a run's start.</summary>
    public ushort StarWriteMin;

    public ushort SratLastMin;

    /// <summary>RunSum runs follow each other, else there is one.</summary>
    public bool IsContinue;

    public ushort RunSum;

    private TimeSpan Period => TimeSpan.FromDays(BeginWeek == EveryDay ? 1 : 7);

    /// <summary>From the start of a run to that of the next; 0 where there is one only.</summary>
    private int RunLength => IsContinue ? AllLastMin + WriteLastMin : 0;

    private int Runs => IsContinue ? RunSum : 1;

    /// <summary>When the last row of runs has begun. Its first minute counts as begun.</summary>
    public DateTime GetBeginTime(DateTime now)
    {
        var days = BeginWeek == EveryDay ? 0 : (int)now.DayOfWeek - BeginWeek;
        var begin = now.Date.AddDays(-days).AddMinutes(BeginHour * 60 + BeginMin);
        return begin > now ? begin - Period : begin;
    }

    public bool IsInSignTime(DateTime now) => IsIn(now, SignWriteMin, SignLastMin);

    public bool IsInStarTime(DateTime now) => IsIn(now, StarWriteMin, SratLastMin);

    /// <summary>A game begins in this minute.</summary>
    public bool IsBeginStar(DateTime now) => IsIn(now, StarWriteMin, Math.Min(SratLastMin, (ushort)1));

    /// <summary>The start of the open sign-up, or else of the next.</summary>
    public DateTime GetNowOrNextSignTime(DateTime now) => GetNowOrNext(now, SignWriteMin, SignLastMin);

    /// <summary>The start of the running game, or else of the next.</summary>
    public DateTime GetNowOrNextStarTime(DateTime now) => GetNowOrNext(now, StarWriteMin, SratLastMin);

    /// <summary>The start of the last game that has been over for some minutes.</summary>
    public DateTime GetMaxNearEndMonthTime(DateTime now, uint writeTimeMin)
    {
        var latest = now.AddMinutes(-writeTimeMin - StarWriteMin - SratLastMin);
        var begin = GetBeginTime(now);
        while (begin > latest)
            begin -= Period;
        var run = RunLength == 0 ? 0 : Math.Min((int)(latest - begin).TotalMinutes / RunLength, Math.Max(Runs, 1) - 1);
        return begin.AddMinutes(run * RunLength + StarWriteMin);
    }

    private bool IsIn(DateTime now, int from, int length)
    {
        var (_, run, minute) = PlaceOf(now);
        return run < Runs && minute < AllLastMin && minute >= from && minute < from + length;
    }

    private DateTime GetNowOrNext(DateTime now, int from, int length)
    {
        if (IsContinue && RunLength == 0)
            return default;
        var (begin, run, minute) = PlaceOf(now);
        if (minute >= Math.Min(from + length, AllLastMin))
            run++;
        return (run < Runs ? begin.AddMinutes(run * RunLength) : begin + Period).AddMinutes(from);
    }

    /// <summary>The run of a moment, and the minute in it. The last half second of a minute belongs to the next.</summary>
    private (DateTime Begin, int Run, int Minute) PlaceOf(DateTime now)
    {
        var begin = GetBeginTime(now);
        var seconds = (now - begin).TotalSeconds;
        var minutes = (int)(IsContinue ? Math.Round(seconds) : seconds) / 60;
        return RunLength == 0 ? (begin, 0, minutes) : (begin, minutes / RunLength, minutes % RunLength);
    }
}
