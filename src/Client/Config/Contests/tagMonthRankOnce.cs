namespace Dorvane.Client.Config;

/// <summary>One contest's list, and the file that it came from.</summary>
public sealed class tagMonthRankOnce
{
    public byte MonthID;
    public string FileName = "";

    /// <summary>By place; null where the list can't be had.</summary>
    public OrderedDictionary<byte, tagMonthRank>? m_RankInfo;
}
