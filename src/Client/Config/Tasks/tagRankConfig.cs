namespace Dorvane.Client.Config;

public sealed record tagRankConfig(byte RankID, byte RowCount)
{
    /// <summary>By place.</summary>
    public OrderedDictionary<byte, tagRankReward> RewardMap { get; } = [];
}
