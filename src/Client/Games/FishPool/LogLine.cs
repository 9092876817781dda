using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Games.FishPool;

/// <summary>The texts of one log entry: what was done, and what it brought and cost.</summary>
public readonly record struct LogLine(string Action, string Reward, string Loss = "", bool IsFeed = false)
{
    public static LogLine Of(SSafeBoxLog entry, RecordType owner)
    {
        var isMine = owner == RecordType.Mine;
        // In the log of his own actions, the player is the thief.
        var theftSign = isMine ? "+" : "-";
        return (ESafeBoxActionType)entry.dwActionType switch
        {
            ESafeBoxActionType.SafeBox_FeedOther => OfFeeding(entry, isMine),
            ESafeBoxActionType.SafeBox_Sell => OfSale(entry, isMine),
            ESafeBoxActionType.SafeBox_Steal => new(TextOf("Stealing_Fish"), theftSign + WeightOf(entry)),
            ESafeBoxActionType.SafeBox_Clean => new(TextOf("Clean"), "+" + WeightOf(entry)),
            _ => new("", ""),
        };
    }

    /// <summary>
    /// A player who feeds pays for all the feed. The fish gains what is left of it after tax.
    /// </summary>
    private static LogLine OfFeeding(SSafeBoxLog entry, bool isMine)
    {
        var reward = isMine ? PaidFeed(entry) : GainedWeight(entry);
        var tax = $"-{TaxKilosOf(entry)}kg{TextOf("Feed")}";
        return new(TextOf("Feeding"), reward, tax, IsFeed: true);
    }

    private static string PaidFeed(SSafeBoxLog entry)
    {
        var goldWithTax = (long)entry.dwActionGlobel + entry.dwTaxGlobel;
        return $"-{RoleTamsel.GetFeedStr(goldWithTax)}{TextOf("Feed")}";
    }

    private static string GainedWeight(SSafeBoxLog entry) =>
        $"+{RoleTamsel.GetFeedStr(entry.dwActionGlobel)}{TextOf("Weight")}";

    /// <summary>The tax in whole kilograms of feed, rounded down.</summary>
    private static uint TaxKilosOf(SSafeBoxLog entry)
    {
        var goldPerUnit = RoleTamsel.Config.FeedRate;
        if (goldPerUnit == 0)
            return 0;
        // A unit of feed counts as a gram.
        var grams = entry.dwTaxGlobel / goldPerUnit;
        return grams / 1000;
    }

    private static LogLine OfSale(SSafeBoxLog entry, bool isMine)
    {
        var gold = $"+{Utility.NumberToStr_Million(entry.dwActionGlobel)}{TextOf("GoldCoin")}";
        return new(TextOf("Harvest"), isMine ? gold : "");
    }

    private static string WeightOf(SSafeBoxLog entry) =>
        RoleTamsel.Instance.GetWeightStr(isMine: false, entry.dwActionGlobel) + TextOf("Weight");

    private static string TextOf(string key) => StringTable.Instance.GetString(key);
}
