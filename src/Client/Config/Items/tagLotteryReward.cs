namespace Dorvane.Client.Config;

/// <summary>One prize of a lottery level. Rate is its weight in the draw.</summary>
public readonly record struct tagLotteryReward(uint Rate, ushort RewardID);
