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
}
