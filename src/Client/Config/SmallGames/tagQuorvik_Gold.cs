namespace Dorvane.Client.Config;

/// <summary>
/// A band of rewards in the boss hunt, from MiniGold to MaxGold, and the effects that celebrate them.
/// </summary>
public sealed record tagQuorvik_Gold(byte ID, long MiniGold, long MaxGold, bool IsShowBossEffect, bool IsShackScreen);
