using Dorvane.Client.Config;

namespace Dorvane.Client.Games.Cars;

/// <summary>The player's result of a round.</summary>
/// <param name="Gain">Gold won, or lost if negative. A win is the full payout: no bets are deducted. A banker gets all
/// bets and pays the winners.</param>
/// <param name="HasBet">Whether the player has bet. Only then is the result shown to him.</param>
public readonly record struct CarResult(long Gain, bool HasBet)
{
    public static CarResult Of(tagCarType won, IReadOnlyList<uint> own, IReadOnlyList<ulong> totals, bool isBanker)
    {
        var bets = own.Sum(static bet => (long)bet);
        var gain =
            isBanker
                ? (long)
                    Math.Clamp(
                        totals.Aggregate(0m, static (sum, total) => sum + total)
                            - (decimal)totals[won.TypeID] * won.RateValue,
                        long.MinValue,
                        long.MaxValue
                    )
            : own[won.TypeID] > 0 ? (long)own[won.TypeID] * won.RateValue
            : -bets;
        return new(gain, bets > 0);
    }
}
