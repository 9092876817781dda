/*
 * Holds the prize of a single rank, even where several ranks share one.
 */
namespace Dorvane.Client.Config;

public sealed record tagMonthReward(ushort Index, ushort RewardID, ushort RewardPoolRate);
