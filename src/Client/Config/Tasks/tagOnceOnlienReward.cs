namespace Dorvane.Client.Config;

/// <summary>A reward for OnlineMin minutes in the game.</summary>
public sealed record tagOnceOnlienReward(byte ID, ushort OnlineMin, ushort RewardID);
