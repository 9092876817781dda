namespace Dorvane.Client.Games.Runner;

/// <summary>How a run stands in the day's ranking. Places count from 1.</summary>
/// <param name="Hint">A text's key.</param>
/// <param name="Gap">What it tells: metres to the next aim.</param>
/// <param name="Prize">That of the better place; null where there is none.</param>
public sealed record SkellanResult(int ThisRank, int BestRank, string Hint, long Gap, SkellanPrize? Prize);
