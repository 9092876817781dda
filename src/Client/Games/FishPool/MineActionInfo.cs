namespace Dorvane.Client.Games.FishPool;

/// <summary>The player's own thefts and cleanings.</summary>
/// <param name="dwActionNum">So many of those that he has.</param>
/// <param name="tmActionTime">The second from which the next one is waited for.</param>
public readonly record struct MineActionInfo(uint dwActionNum, ulong tmActionTime);
