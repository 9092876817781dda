namespace Dorvane.Client.Config;

/// <summary>The downloaded lists, by contest.</summary>
public sealed class tagMonthRankMap
{
    public Dictionary<byte, tagMonthRankOnce> m_RankInfo = [];
}
