namespace Dorvane.Client.Config;

/// <summary>A reward for having been online for OnlineMin minutes on one day.</summary>
public sealed record tagOnceOnlienReward(byte ID, ushort OnlineMin, ushort RewardID);
