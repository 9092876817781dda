using Dorvane.Client.Config;

namespace Dorvane.Client.Games.Runner;

/// <summary>What a rank in the day's ranking earns.</summary>
/// <param name="Coins">Gold from the pool; null if the run was too short for a share.</param>
/// <param name="Items">At most two items. An entry is null if the item isn't in the configuration.</param>
public sealed record SkellanPrize(long? Coins, IReadOnlyList<tagItemOnce?> Items)
{
    private const int MostItems = 2;

    /// <summary>The prize for a rank, or null if that rank earns nothing.</summary>
    /// <param name="place">The rank, counted from 1.</param>
    public static SkellanPrize? Of(FishConfig config, int place, uint distance, long pool)
    {
        // The table has no larger ranks: its keys are bytes.
        if (place > byte.MaxValue)
            return null;
        if (!config.m_Skellan.Reward.TryGetValue((byte)place, out var reward))
            return null;

        long? coins = null;
        if (distance >= config.m_Skellan.GetRewardConditions)
            coins = ShareOf(pool, reward);

        var items = new List<tagItemOnce?>();
        var itemReward = config.GetRewardOnceByID(reward.RewardID);
        var configured = itemReward?.RewardItemVec ?? [];
        foreach (var item in configured.Take(MostItems))
        {
            var isKnown = config.m_ItemInfo.m_ItemMap.ContainsKey(item.ItemID);
            items.Add(isKnown ? item : null);
        }
        return new(coins, items);
    }

    /// <summary>The gold that a rank gets from the pool, rounded down.</summary>
    public static long ShareOf(long pool, tagSkellanReward reward) => pool * reward.RewardPoolRate / 100;
}
