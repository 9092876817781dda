namespace Dorvane.Client.Config;

/// <summary>The downloaded rank lists, by contest.</summary>
public sealed class tagMonthRankMap
{
    public Dictionary<byte, tagMonthRankOnce> m_RankInfo = [];
}
