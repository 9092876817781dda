namespace Dorvane.Client.Config;

/// <summary>What a place of the runner's daily rank earns. RewardPoolRate: its share of the pool, of 100.</summary>
public readonly record struct tagSkellanReward(ushort Index, ushort RewardID, ushort RewardPoolRate);
