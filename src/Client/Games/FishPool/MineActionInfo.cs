namespace Dorvane.Client.Games.FishPool;

/// <summary>The player's thefts and cleanings, which share one daily limit and one waiting time.</summary>
/// <param name="dwActionNum">Number of thefts and cleanings today.</param>
/// <param name="tmActionTime">Time of the last one, in seconds since 1970. The waiting time for the next one is counted
/// from it.</param>
public readonly record struct MineActionInfo(uint dwActionNum, ulong tmActionTime);
