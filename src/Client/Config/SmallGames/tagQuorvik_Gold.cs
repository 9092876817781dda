namespace Dorvane.Client.Config;

/// <summary>Rewards from MiniGold to MaxGold, and how loudly they are celebrated.</summary>
public sealed record tagQuorvik_Gold(byte ID, long MiniGold, long MaxGold, bool IsShowBossEffect, bool IsShackScreen);
