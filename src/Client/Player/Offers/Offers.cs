using Dorvane.Client.Config;

namespace Dorvane.Client.Player;

/// <summary>
/// Finds the offers that the player can buy for money, by the limits of each offer and his earlier purchases.
/// </summary>
public static class Offers
{
    private static RoleShop Shop => PlayerRole.Instance.ShopManager;

    /// <summary>Returns the offers of a kind that the player can buy now, in the web site's order.</summary>
    public static IReadOnlyList<SRechargeInfo> Of(ERechargeType type) =>
        [.. All(type).Where(static offer => !IsOverForToday(offer))];

    /// <summary>Like <see cref="Of"/>, but includes offers whose daily limit the player has reached.</summary>
    public static IReadOnlyList<SRechargeInfo> All(ERechargeType type) =>
        [.. Shop.RechargeInfoList.Values.Where(offer => offer.RechargeType == type && !IsOver(offer))];

    /// <summary>
    /// Returns the offer of a kind that has only one, whether the player has bought it or not. Null if there is none.
    /// </summary>
    public static SRechargeInfo? Find(ERechargeType type) =>
        Shop.RechargeInfoList.Values.FirstOrDefault(offer => offer.RechargeType == type);

    /// <summary>Returns how many purchases count towards the offer's daily limit, by the servers' clock.</summary>
    public static int BoughtToday(SRechargeInfo offer) =>
        Shop.GetRechargetStatistics(offer.RechargeID)?.Today(SystemTime.Instance.GetSystemDateTime) ?? 0;

    /// <summary>Whether the player has bought the offer as often as its total limit allows.</summary>
    public static bool IsOver(SRechargeInfo offer) => offer.IsOver(Shop.GetRechargetStatistics(offer.RechargeID));

    /// <summary>
    /// Whether the player has already bought the pack for the first purchase. If he needs gold, he is then shown the
    /// ordinary offers instead.
    /// </summary>
    public static bool IsHaveFirstCharge()
    {
        var packID = FishConfig.Instance.m_FishRecharge.VerticalGiftBag;
        if (packID != 0 && PlayerRole.Instance.RoleMe.GetIsFirstPayGlobel(packID))
            return true;
        if (Find(ERechargeType.FirstRecharge) is not { } offer)
            return false;
        return Shop.GetRechargetStatistics(offer.RechargeID)?.RechargeNum >= offer.RechargeNum;
    }

    /// <summary>Whether the player has ever bought an offer of a kind, whatever its limits.</summary>
    public static bool HasBought(ERechargeType type) =>
        Shop.RechargeInfoList.Values.Any(offer =>
            offer.RechargeType == type && Shop.GetRechargetStatistics(offer.RechargeID) is not null
        );

    /// <summary>Returns a text that lists what the offer brings; empty for a fund card.</summary>
    public static string Say(SRechargeInfo offer) =>
        offer.RechargeType switch
        {
            ERechargeType.Gold or ERechargeType.Promotion => WriteMoney(offer.Total, "Coin"),
            ERechargeType.Diamond or ERechargeType.MonthCard or ERechargeType.MonthCard2 =>
                WriteMoney(offer.Total, "Diamond"),
            ERechargeType.FirstRecharge or ERechargeType.ActivityGift => ListReward((uint)offer.AddRewardID),
            _ => "",
        };

    private static string ListReward(uint rewardID) =>
        Grants.Of(rewardID).Select(NameOf).DefaultIfEmpty("").Aggregate(JoinWithAnd);

    private static string NameOf((tagItemConfig Item, string Amount) thing) =>
        thing.Item.ItemTypeID switch
        {
            EItemType.IT_Globel => $"{thing.Amount} {StringTable.Instance.GetString("Coin")}",
            EItemType.IT_Currey => $"{thing.Amount} {StringTable.Instance.GetString("Diamond")}",
            _ => $"{thing.Item.ItemName} x{thing.Amount}",
        };

    private static string JoinWithAnd(string list, string next) =>
        StringTable.Instance.GetString("Offer_And", list, next);

    private static string WriteMoney(long sum, string money) =>
        $"{Utility.NumberToStr(sum)} {StringTable.Instance.GetString(money)}";

    private static bool IsOverForToday(SRechargeInfo offer) =>
        offer.IsOverForToday(Shop.GetRechargetStatistics(offer.RechargeID), SystemTime.Instance.GetSystemDateTime);
}
