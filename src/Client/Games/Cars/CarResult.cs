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
        var ownBets = own.Sum(static bet => (long)bet);
        var hasBet = ownBets > 0;
        if (isBanker)
            return new(BankerGain(won, totals), hasBet);
        var ownBetOnWinner = (long)own[won.TypeID];
        if (ownBetOnWinner > 0)
            return new(ownBetOnWinner * won.RateValue, hasBet);
        return new(-ownBets, hasBet);
    }

    private static long BankerGain(tagCarType won, IReadOnlyList<ulong> totals)
    {
        var allBets = totals.Sum(static total => (decimal)total);
        var payment = (decimal)totals[won.TypeID] * won.RateValue;
        return (long)Math.Clamp(allBets - payment, long.MinValue, long.MaxValue);
    }
}
