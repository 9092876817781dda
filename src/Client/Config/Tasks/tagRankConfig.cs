/*
 * Describes one rank board, whose rewards start empty and are added after construction.
 */
namespace Dorvane.Client.Config;

public sealed record tagRankConfig(byte RankID, byte RowCount)
{
    /// <summary>Rewards by rank.</summary>
    public OrderedDictionary<byte, tagRankReward> RewardMap { get; } = [];
}
