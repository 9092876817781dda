/*
 * Pairs a rank with the ID of the reward it earns.
 */
namespace Dorvane.Client.Config;

public sealed record tagRankReward(byte Index, ushort RewardID);
