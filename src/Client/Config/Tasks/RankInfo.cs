namespace Dorvane.Client.Config;

/// <summary>One board's list.</summary>
public sealed class RankInfo
{
    public byte RankID;

    /// <summary>By player.</summary>
    public Dictionary<uint, tagRankInfo> RankMap = [];
}
