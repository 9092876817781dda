namespace Dorvane.Client.Config;

/// <summary>All contests.</summary>
public sealed class tagMonthMap
{
    /// <summary>The level that a player needs to take part.</summary>
    public byte BeginMonthLevel;

    public OrderedDictionary<byte, tagMonthConfig> m_MonthMap = [];
    public Dictionary<byte, tagMonthStr> m_MonthStr = [];
}
