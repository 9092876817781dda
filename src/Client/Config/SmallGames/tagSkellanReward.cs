namespace Dorvane.Client.Config;

/// <summary>
/// The reward for a rank in the runner game's daily ranking. RewardPoolRate is the percentage of the prize pool that it
/// brings.
/// </summary>
public readonly record struct tagSkellanReward(ushort Index, ushort RewardID, ushort RewardPoolRate);
