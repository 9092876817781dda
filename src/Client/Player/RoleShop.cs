using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Platform;
using static Dorvane.Client.Config.ShopItemType;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Player;

/// <summary>
/// The shops in which goods cost gold, diamonds or medals. The hall decides about each purchase; the client only sends
/// those that pass its own checks.
/// </summary>
public sealed partial class RoleShop : RoleManager
{
    private const byte ExchangeShop = 3;
    private const byte MaterialShop = 4;

    /// <summary>The item of the last purchase request: the hall's reply doesn't name it.</summary>
    private tagShopItemConfig? m_Wanted;

    public RoleShop()
    {
        On<LC_Cmd_ShopItemResult>(CMD_LC_ShopItemResult, HandleResult);
        HandlePrizes();
        HandleAccounts();
    }

    public tagShopConfig? TagShopConfig => FishConfig.Instance.m_ShopInfo.ShopMap.GetValueOrDefault(ExchangeShop);

    public tagShopConfig? MaterialShopConfig => FishConfig.Instance.m_ShopInfo.ShopMap.GetValueOrDefault(MaterialShop);

    /// <summary>Same as <see cref="SendShopItem"/>.</summary>
    public bool ShopItem(byte shopID, byte itemIndex, uint itemSum) => SendShopItem(shopID, itemIndex, itemSum);

    /// <summary>
    /// Sends a purchase to the hall. If it fails one of the client's own checks, shows the reason and returns false
    /// instead.
    /// </summary>
    public bool SendShopItem(byte shopID, byte itemIndex, uint itemSum)
    {
        LogMgr.Log($"SendShopItem:{shopID}-{itemIndex}");
        if (FindRefusal(shopID, itemIndex, itemSum) is { } reason)
            return Fail(reason);
        m_Wanted = FishConfig.Instance.m_ShopInfo.ShopMap[shopID].ShopItemMap[itemIndex];
        return Send(
            CMD_CL_ShopItem,
            new CL_Cmd_ShopItem
            {
                ShopID = shopID,
                ShopItemIndex = itemIndex,
                ItemSum = itemSum,
            }
        );
    }

    /// <summary>
    /// Whether the player must share the game before he buys prizes that are sent by post, or phone credit. Only some
    /// packages of the game demand it.
    /// </summary>
    public bool IsNeedShare(ShopItemType itemType) =>
        itemType is SIT_Entity or SIT_PhonePay
        && !Me.GetShareStates()
        && FishConfig.Instance.m_ShareConfig.PackageMap.ContainsKey(SDKMgr.Instance.PACKAGE_NAME);

    /// <summary>
    /// True for a month card while the player's month card is still valid: a card starts when it is bought, so he can't
    /// buy a second one.
    /// </summary>
    public static bool IsCardInTheWay(tagShopItemConfig good) =>
        good.ShopType == SIT_MonthCard && Player.RoleMonthCard.IsInMonthCard();

    public override void OnClear()
    {
        ExchagneLogInfos.Clear();
        RechargeStatisticsList.Clear();
        ClearAccounts();
    }

    /// <summary>Returns the first reason why the player can't buy an item; null if he can.</summary>
    private static UserOperateMessage? FindRefusal(byte shopID, byte itemIndex, uint itemSum)
    {
        if (!FishConfig.Instance.m_ShopInfo.ShopMap.TryGetValue(shopID, out var shop))
            return UOM_Shop_BuyItem_Failed_1;
        if (!shop.ShopItemMap.TryGetValue(itemIndex, out var good))
            return UOM_Shop_BuyItem_Failed_2;
        if (!good.IsAffordable(itemSum, Me.GetGlobel(), Me.GetMedal(), Me.GetCurrency()))
            return UOM_Shop_BuyItem_Failed_5;
        if (itemSum >= 2 && !good.IsCanPile)
            return UOM_Shop_BuyItem_Failed_8;
        if (!good.IsInTime())
            return UOM_Shop_BuyItem_Failed_3;
        var isPrize = good.ShopType is SIT_Entity or SIT_PhonePay;
        if (isPrize && FindPrizeRefusal(good.ShopType) is { } reason)
            return reason;
        if (IsCardInTheWay(good))
            return UOM_Item_UseItem_Failed_7;
        return null;
    }

    /// <summary>
    /// Checks a prize that is sent by post, or phone credit: the player's address or phone must be known, and he can
    /// only buy some each day.
    /// </summary>
    private static UserOperateMessage? FindPrizeRefusal(ShopItemType type)
    {
        var entity = Player.EntityManager;
        // Requests the player's data if it isn't known yet.
        var isKnown = entity.GetRoleEntityInfo() is not null;
        if (type == SIT_Entity)
        {
            var hasAddress = isKnown && entity.CheckEntityInfoIsCanUser();
            if (!hasAddress)
                return UOM_Shop_BuyItem_Failed_4;
        }
        if (type == SIT_PhonePay)
        {
            var hasPhone = isKnown && entity.CheckIsCanPhonePay();
            if (!hasPhone)
                return UOM_Shop_BuyItem_Failed_7;
        }
        var boughtToday = Me.GetCashSum();
        var mostPerDay = Player.RoleVip.GetUseMedalSum();
        return boughtToday >= mostPerDay ? UOM_Shop_BuyItem_Failed_9 : null;
    }

    /// <summary>
    /// The VIP level that the player needs for the item of his last request. Only the tip of
    /// <see cref="EShopResult.ShopResult_VipLevelNotReached"/> shows it, so it is always above his own level.
    /// </summary>
    private long NeededVipLevel() => Math.Max(m_Wanted?.VipLevel ?? 0, Me.GetVipLevel() + 1);

    private void HandleResult(LC_Cmd_ShopItemResult cmd)
    {
        // Shows a tip for each result up to HasNotBindWeixin. The later ones concern cards and payments, which the hall
        // explains in separate replies. They get a general tip, and only while the shop window is open.
        var result = (EShopResult)cmd.Result;
        if (result <= EShopResult.ShopResult_HasNotBindWeixin)
            GlobalHallUIMgr.Instance.Tip($"{result}", TipSeconds, NeededVipLevel());
        else if (GlobalHallUIMgr.Instance.IsInShop())
            GlobalHallUIMgr.Instance.Tip($"{EShopResult.ShopResult_Unknown}", TipSeconds);

        var isBought = result == EShopResult.ShopResult_OK;
        if (isBought)
            SendGetLog();
        Raise(new tagShopResultEvent(isBought));
    }
}
