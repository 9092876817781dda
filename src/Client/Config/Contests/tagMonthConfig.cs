namespace Dorvane.Client.Config;

/// <summary>One contest: what it costs, when it runs, what its places win.</summary>
public sealed class tagMonthConfig
{
    public byte MonthID;
    public byte TypeID;
    public byte RankSum;

    /// <summary>The kind of room it is played in.</summary>
    public byte TableTypeID;

    /// <summary>The bullet rate that a player must have unlocked.</summary>
    public byte MinRateLimit;

    public uint SignGlobel;
    public uint SignMadel;
    public uint SignCurrey;

    /// <summary>What a player must hold to sign up.</summary>
    public tagItemOnce SignItem;

    /// <summary>Contest gold at the start.</summary>
    public uint InitMonthGlobel;

    /// <summary>How often contest gold can be bought.</summary>
    public uint MaxConvertSum;

    /// <summary>The price of the first, second, ... purchase of contest gold.</summary>
    public Dictionary<byte, tagMonthConvert> m_ConvertMap = [];

    public OrderedDictionary<byte, tagMonthTime> m_MonthTime = [];

    /// <summary>By place.</summary>
    public OrderedDictionary<byte, tagMonthReward> m_MonthReward = [];

    /// <summary>Its name for the players of a channel, by the channel's key.</summary>
    public Dictionary<uint, string> m_MonthChannelName = [];

    /// <summary>The first of its times whose sign-up is open; 0 for none.</summary>
    public byte NowIsInSignTime(DateTime now) => First(time => time.IsInSignTime(now));

    /// <summary>The first of its times that has a game running; 0 for none.</summary>
    public byte NowIsInStartTime(DateTime now) => First(time => time.IsInStarTime(now));

    public bool NowIsBeginStar(DateTime now) => First(time => time.IsBeginStar(now)) != 0;

    /// <summary>The open sign-up, or else the next; nothing for a contest without times.</summary>
    public (DateTime Begin, DateTime End) GetSignWindow(DateTime now) =>
        GetWindow(NowIsInSignTime(now), time => time.GetNowOrNextSignTime(now), static time => time.SignLastMin);

    /// <summary>The running game, or else the next.</summary>
    public (DateTime Begin, DateTime End) GetStarWindow(DateTime now) =>
        GetWindow(NowIsInStartTime(now), time => time.GetNowOrNextStarTime(now), static time => time.SratLastMin);

    /// <summary>The last game that has been over for some minutes.</summary>
    public (DateTime Begin, DateTime End) GetMaxNearEndMonthStarTime(DateTime now, uint writeTimeMin)
    {
        (DateTime Begin, DateTime End) last = default;
        foreach (var time in m_MonthTime.Values)
            if (time.GetMaxNearEndMonthTime(now, writeTimeMin) is var begin && begin.AddMinutes(time.SratLastMin) is var end && end > last.End)
                last = (begin, end);
        return last;
    }

    private byte First(Func<tagMonthTime, bool> isIt)
    {
        foreach (var time in m_MonthTime.Values)
            if (isIt(time))
                return time.ID;
        return 0;
    }

    /// <summary>That of the open time, else the earliest. One without runs has none.</summary>
    private (DateTime Begin, DateTime End) GetWindow(byte open, Func<tagMonthTime, DateTime> beginOf, Func<tagMonthTime, int> lengthOf) => m_MonthTime.Values
        .Where(time => open == 0 || time.ID == open)
        .Select(time => (Begin: beginOf(time), Length: lengthOf(time)))
        .Where(static window => window.Begin != default)
        .OrderBy(static window => window.Begin)
        .Select(static window => (window.Begin, window.Begin.AddMinutes(window.Length)))
        .FirstOrDefault();
}
