using Dorvane.Client.Config;

namespace Dorvane.Client.Games.Runner;

/// <summary>What a place of the day's ranking earns.</summary>
/// <param name="Coins">Its share of the pool; null for a run that was too short for one.</param>
/// <param name="Items">Two at most. Null where nobody knows the thing.</param>
public sealed record SkellanPrize(long? Coins, IReadOnlyList<tagItemOnce?> Items)
{
    private const int MostItems = 2;

    /// <summary>Null for a place without a prize.</summary>
    /// <param name="place">Counts from 1.</param>
    public static SkellanPrize? Of(FishConfig config, int place, uint distance, long pool)
    {
        if (place > byte.MaxValue || !config.m_Skellan.Reward.TryGetValue((byte)place, out var reward))
            return null;
        var items = config.GetRewardOnceByID(reward.RewardID)?.RewardItemVec ?? [];
        return new(
            distance >= config.m_Skellan.GetRewardConditions ? ShareOf(pool, reward) : null,
            [.. items.Take(MostItems).Select(item => config.m_ItemInfo.m_ItemMap.ContainsKey(item.ItemID) ? item : (tagItemOnce?)null)]);
    }

    /// <summary>In whole gold.</summary>
    public static long ShareOf(long pool, tagSkellanReward reward) => pool * reward.RewardPoolRate / 100;
}
