using Dorvane.Client.Config;

namespace Dorvane.Client.Player;

/// <summary>Something that is sold for money. The price is in hundredths; of the two limits, the total and the daily one, 0 is none.</summary>
public sealed record SRechargeInfo(
    int RechargeID, ERechargeType RechargeType, string Name, string Icon, string Description, int Price, int Number, int NumberExtra, int AddRewardID,
    int RechargeNum, int RechargeNumEachDay)
{
    /// <summary>All that it brings of its money, in a number that two large ones can't overrun.</summary>
    public long Total => (long)Number + NumberExtra;

    /// <summary>The web site names pictures, and may know some that this client doesn't have.</summary>
    public string Picture => RunningClient.Current.Stage.Gallery.Has(Icon) ? Icon : RechargeType is ERechargeType.Gold or ERechargeType.Promotion ? "100" : "500";

    public string PriceString => StringTable.Instance.GetString("Money", Price / 100m);

    /// <summary>Bought as often as it can ever be. Clients and the hall go by this and the next one alike.</summary>
    public bool IsOver(SRechargeStatistics? bought) => RechargeNum > 0 && bought?.RechargeNum >= RechargeNum;

    /// <summary>Promotions have no end but a daily one: without it they are never for sale.</summary>
    public bool IsOverForToday(SRechargeStatistics? bought, DateTime now) =>
        (RechargeNumEachDay > 0 || RechargeType == ERechargeType.Promotion) && (bought?.Today(now) ?? 0) >= RechargeNumEachDay;

    /// <summary>Throws where a number is missing: such an offer is no use.</summary>
    public static SRechargeInfo Read(WebData entry)
    {
        return new(
            Number("ID"), (ERechargeType)Number("RechargeType"), entry["Name"].Text, entry["Icon"].Text, entry["Description"].Text, Number("Price"),
            Number("Number"), Number("NumberExtra"), Number("AddRewardID"), Number("RechargeNum"), Number("RechargeNumEachDay"));

        int Number(string name) => entry[name].To<int>();
    }
}
