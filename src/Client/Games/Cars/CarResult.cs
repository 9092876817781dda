using Dorvane.Client.Config;

namespace Dorvane.Client.Games.Cars;

/// <summary>What a round has brought to the player.</summary>
/// <param name="Gain">A win is told without what he has lost on other cars. A banker gets all bets, and pays the winners.</param>
/// <param name="HasBet">Only then he is told.</param>
public readonly record struct CarResult(long Gain, bool HasBet)
{
    public static CarResult Of(tagCarType won, IReadOnlyList<uint> own, IReadOnlyList<ulong> totals, bool isBanker)
    {
        var bets = own.Sum(static bet => (long)bet);
        var gain = isBanker ? (long)Math.Clamp(totals.Aggregate(0m, static (sum, total) => sum + total) - (decimal)totals[won.TypeID] * won.RateValue, long.MinValue, long.MaxValue)
            : own[won.TypeID] > 0 ? (long)own[won.TypeID] * won.RateValue
            : -bets;
        return new(gain, bets > 0);
    }
}
