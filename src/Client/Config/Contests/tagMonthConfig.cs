namespace Dorvane.Client.Config;

/// <summary>One contest: its price, its times and its rewards.</summary>
public sealed class tagMonthConfig
{
    public byte MonthID;
    public byte TypeID;
    public byte RankSum;

    /// <summary>The ID of the room in which the contest is played.</summary>
    public byte TableTypeID;

    /// <summary>The index of the bullet rate that a player must have unlocked to sign up.</summary>
    public byte MinRateLimit;

    public uint SignGlobel;
    public uint SignMadel;
    public uint SignCurrey;

    /// <summary>
    /// The tickets that signing up costs, besides the money above; none if the item's ID or count is 0.
    /// </summary>
    public tagItemOnce SignItem;

    /// <summary>The contest gold with which each player starts.</summary>
    public uint InitMonthGlobel;

    /// <summary>How often a player can buy more contest gold.</summary>
    public uint MaxConvertSum;

    /// <summary>The price of each purchase of contest gold, by its number: 1 is the player's first purchase.</summary>
    public Dictionary<byte, tagMonthConvert> m_ConvertMap = [];

    public OrderedDictionary<byte, tagMonthTime> m_MonthTime = [];

    /// <summary>The rewards, by rank.</summary>
    public OrderedDictionary<byte, tagMonthReward> m_MonthReward = [];

    /// <summary>
    /// The contest's name for players who come from certain distribution channels, by the channel's key.
    /// </summary>
    public Dictionary<uint, string> m_MonthChannelName = [];

    /// <summary>
    /// Returns the ID of the first entry in <see cref="m_MonthTime"/> whose sign-up is open; 0 if there is none.
    /// </summary>
    public byte NowIsInSignTime(DateTime now) => FirstID(time => time.IsInSignTime(now));

    /// <summary>
    /// Returns the ID of the first entry in <see cref="m_MonthTime"/> whose game is running; 0 if there is none.
    /// </summary>
    public byte NowIsInStartTime(DateTime now) => FirstID(time => time.IsInStarTime(now));

    public bool NowIsBeginStar(DateTime now) => FirstID(time => time.IsBeginStar(now)) != 0;

    /// <summary>
    /// Returns when the open sign-up begins and ends, or else the next one; the default value for a contest without
    /// times.
    /// </summary>
    public (DateTime Begin, DateTime End) GetSignWindow(DateTime now) =>
        GetWindow(NowIsInSignTime(now), time => time.GetNowOrNextSignTime(now), static time => time.SignLastMin);

    /// <summary>
    /// Returns when the running game begins and ends, or else the next one; the default value for a contest without
    /// times.
    /// </summary>
    public (DateTime Begin, DateTime End) GetStarWindow(DateTime now) =>
        GetWindow(NowIsInStartTime(now), time => time.GetNowOrNextStarTime(now), static time => time.SratLastMin);

    /// <summary>
    /// Returns when the last game began and ended that has been over for at least <paramref name="writeTimeMin"/>
    /// minutes.
    /// </summary>
    public (DateTime Begin, DateTime End) GetMaxNearEndMonthStarTime(DateTime now, uint writeTimeMin)
    {
        (DateTime Begin, DateTime End) last = default;
        foreach (var time in m_MonthTime.Values)
        {
            var begin = time.GetMaxNearEndMonthTime(now, writeTimeMin);
            var end = begin.AddMinutes(time.SratLastMin);
            if (end > last.End)
                last = (begin, end);
        }
        return last;
    }

    private byte FirstID(Func<tagMonthTime, bool> isWanted)
    {
        foreach (var time in m_MonthTime.Values)
            if (isWanted(time))
                return time.ID;
        return 0;
    }

    /// <summary>
    /// Returns the period of the entry with the ID <paramref name="openID"/>, or the earliest one if that is 0. Entries
    /// without runs are left out.
    /// </summary>
    private (DateTime Begin, DateTime End) GetWindow(
        byte openID,
        Func<tagMonthTime, DateTime> beginOf,
        Func<tagMonthTime, int> lengthOf
    )
    {
        (DateTime Begin, DateTime End) earliest = default;
        foreach (var time in m_MonthTime.Values)
        {
            if (openID != 0 && time.ID != openID)
                continue;
            var begin = beginOf(time);
            var hasRuns = begin != default;
            if (hasRuns && (earliest == default || begin < earliest.Begin))
                earliest = (begin, begin.AddMinutes(lengthOf(time)));
        }
        return earliest;
    }
}
