namespace Dorvane.Client.Config;

/// <summary>
/// One prize of a kind. Chances is the running total: its own and those of all prizes of this kind before it.
/// </summary>
public sealed record tagChestsRewardOnce(byte OnceID, uint Chances, ushort RewardID);
