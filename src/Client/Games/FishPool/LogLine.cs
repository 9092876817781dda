using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Games.FishPool;

/// <summary>The texts of one log entry: what was done, and what it brought and cost.</summary>
public readonly record struct LogLine(string Action, string Reward, string Loss = "", bool IsFeed = false)
{
    public static LogLine Of(SSafeBoxLog entry, RecordType owner)
    {
        var isMine = owner == RecordType.Mine;
        return (ESafeBoxActionType)entry.dwActionType switch
        {
            ESafeBoxActionType.SafeBox_FeedOther => OfFeeding(entry, isMine),
            ESafeBoxActionType.SafeBox_Sell => OfSale(entry, isMine),
            // In the log of his own actions, the player is the thief.
            ESafeBoxActionType.SafeBox_Steal => new(TextOf("Stealing_Fish"), (isMine ? "+" : "-") + WeightOf(entry)),
            ESafeBoxActionType.SafeBox_Clean => new(TextOf("Clean"), "+" + WeightOf(entry)),
            _ => new("", ""),
        };
    }

    /// <summary>
    /// A player who feeds pays for all the feed. The fish gains what is left of it after tax.
    /// </summary>
    private static LogLine OfFeeding(SSafeBoxLog entry, bool isMine)
    {
        var gold = (long)entry.dwActionGlobel;
        var reward = isMine
            ? $"-{RoleTamsel.GetFeedStr(gold + entry.dwTaxGlobel)}{TextOf("Feed")}"
            : $"+{RoleTamsel.GetFeedStr(gold)}{TextOf("Weight")}";
        // Whole kilograms, rounded down. A unit of feed counts as a gram.
        var goldPerUnit = RoleTamsel.Config.FeedRate;
        var taxKilos = goldPerUnit == 0 ? 0 : entry.dwTaxGlobel / goldPerUnit / 1000;
        return new(TextOf("Feeding"), reward, $"-{taxKilos}kg{TextOf("Feed")}", IsFeed: true);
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
