namespace Dorvane.Client.Config;

/// <summary>The contests.</summary>
public sealed class tagMonthMap
{
    /// <summary>The player's level from which on he may take part.</summary>
    public byte BeginMonthLevel;

    public OrderedDictionary<byte, tagMonthConfig> m_MonthMap = [];
    public Dictionary<byte, tagMonthStr> m_MonthStr = [];
}
