namespace Dorvane.Client.Config;

/// <summary>The rank list of one contest, and the name of the downloaded file.</summary>
public sealed class tagMonthRankOnce
{
    public byte MonthID;
    public string FileName = "";

    /// <summary>The rows by rank; null if the file can't be downloaded or read.</summary>
    public OrderedDictionary<byte, tagMonthRank>? m_RankInfo;
}
