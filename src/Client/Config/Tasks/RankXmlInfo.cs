namespace Dorvane.Client.Config;

/// <summary>The downloaded lists, by board.</summary>
public sealed class RankXmlInfo
{
    public Dictionary<byte, RankInfo> RankXmlMap = [];
}
