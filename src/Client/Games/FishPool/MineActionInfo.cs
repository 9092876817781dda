namespace Dorvane.Client.Games.FishPool;

/// <summary>The player's thefts and cleanings, which share one limit and one waiting time.</summary>
/// <param name="dwActionNum">Number already used.</param>
/// <param name="tmActionTime">Time of the last one, in seconds. The waiting time until the next one begins then.</param>
public readonly record struct MineActionInfo(uint dwActionNum, ulong tmActionTime);
