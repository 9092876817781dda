namespace Dorvane.Client.Games.Runner;

/// <summary>
/// How a run compares with the day's ranking. Ranks count from 1; <see cref="SkellanStandings.NoPlace"/> means not
/// ranked.
/// </summary>
/// <param name="ThisRank">The rank of this run alone.</param>
/// <param name="BestRank">The better one of this run's rank and the player's rank so far.</param>
/// <param name="Hint">Key of the text that comments on the run.</param>
/// <param name="Gap">Metres by which the run fell short of the last ranked run or of the player's own best, inserted
/// into the hint; 0 if the hint names no distance.</param>
/// <param name="Prize">The prize for the better rank; null if that rank earns nothing.</param>
public sealed record SkellanResult(int ThisRank, int BestRank, string Hint, long Gap, SkellanPrize? Prize);
