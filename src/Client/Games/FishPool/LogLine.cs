using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Games.FishPool;

/// <summary>The texts of one log entry: what was done, and what it brought and cost.</summary>
public readonly record struct LogLine(string Action, string Reward, string Loss = "", bool IsFeed = false)
{
    public static LogLine Of(SSafeBoxLog entry, RecordType owner)
    {
        var isMine = owner == RecordType.Mine;
        var gold = (long)entry.dwActionGlobel;
        return (ESafeBoxActionType)entry.dwActionType switch
        {
            ESafeBoxActionType.SafeBox_FeedOther => new(
                Say("Feeding"),
                isMine
                    ? $"-{RoleTamsel.GetFeedStr(gold + entry.dwTaxGlobel)}{Say("Feed")}"
                    : $"+{RoleTamsel.GetFeedStr(gold)}{Say("Weight")}",
                $"-{(RoleTamsel.Config.FeedRate == 0 ? 0 : entry.dwTaxGlobel / RoleTamsel.Config.FeedRate / 1000)}kg{Say("Feed")}",
                true
            ),
            ESafeBoxActionType.SafeBox_Sell => new(
                Say("Harvest"),
                isMine ? $"+{Utility.NumberToStr_Million(entry.dwActionGlobel)}{Say("GoldCoin")}" : ""
            ),
            ESafeBoxActionType.SafeBox_Steal => new(
                Say("Stealing_Fish"),
                (isMine ? "+" : "-") + RoleTamsel.Instance.GetWeightStr(false, gold) + Say("Weight")
            ),
            ESafeBoxActionType.SafeBox_Clean => new(
                Say("Clean"),
                $"+{RoleTamsel.Instance.GetWeightStr(false, gold)}{Say("Weight")}"
            ),
            _ => new("", ""),
        };
    }

    private static string Say(string key) => StringTable.Instance.GetString(key);
}
