namespace Dorvane.Client.Config;

/// <summary>One prize of a lottery level. Rate weighs it against the others.</summary>
public readonly record struct tagLotteryReward(uint Rate, ushort RewardID);
