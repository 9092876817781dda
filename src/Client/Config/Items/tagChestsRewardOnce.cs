namespace Dorvane.Client.Config;

/// <summary>One prize of a kind. Chances is the running total within the kind.</summary>
public sealed record tagChestsRewardOnce(byte OnceID, uint Chances, ushort RewardID);
