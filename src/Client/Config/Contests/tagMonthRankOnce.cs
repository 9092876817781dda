namespace Dorvane.Client.Config;

/// <summary>One contest's list, and the file that it came from.</summary>
public sealed class tagMonthRankOnce
{
    public byte MonthID;
    public string FileName = "";

    /// <summary>By place.</summary>
    public Dictionary<byte, tagMonthRank> m_RankInfo = [];
}
