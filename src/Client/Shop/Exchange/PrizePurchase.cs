using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Config.ShopItemType;

namespace Dorvane.Client.Shop.Exchange;

/// <summary>
/// Handles the player's choice of a prize. How it goes on depends on the kind of prize: it may need an address, an
/// account or only a confirmation.
/// </summary>
internal sealed class PrizePurchase : Singleton<PrizePurchase>
{
    private const float TipSeconds = 3;

    /// <summary>The prize for which a web page was opened, and the page's address; null if there is none.</summary>
    private (string Page, byte Shop, byte Good)? m_OnPage;

    private static PlayerRole Player => PlayerRole.Instance;

    private static RoleShop Shop => PlayerRole.Instance.ShopManager;

    private static GlobalHallUIMgr Windows => GlobalHallUIMgr.Instance;

    /// <summary>Returns the stock of a shopping card, found by its face value; null if it is unknown.</summary>
    public static SEntityCardStore? StockOf(tagShopItemConfig card) =>
        Shop.EntityCardStoreList.Find(store => store.CardValue == card.ItemInfo.ItemSum / 100);

    /// <summary>
    /// Returns a prize's price as text, the icon of the currency, and the key of the currency's name.
    /// </summary>
    public static (string Sum, string Icon, string Money) PriceOf(tagShopItemConfig good) =>
        good switch
        {
            { PriceGlobel: not 0 } => ($"{good.PriceGlobel}", "CommonCoin", "Coin"),
            { PriceCurrey: not 0 } => ($"{good.PriceCurrey}", "CommonDiamond", "Diamond"),
            _ => (" x" + Utility.GetMedalNumShow1(good.PriceMabel), "Ticket", "Medal"),
        };

    /// <summary>Returns a prize's price with the name of the currency.</summary>
    public static string SayPrice(tagShopItemConfig good)
    {
        var (sum, _, money) = PriceOf(good);
        return $"{sum.TrimStart(' ', 'x')} {StringTable.Instance.GetString(money)}";
    }

    /// <summary>Shows the VIP level that a good requires, if any.</summary>
    public static void ShowVip(Node card, tagShopItemConfig good)
    {
        card.At("Vip").Shown = good.VipLevel > 0;
        card.SetText("Vip", $"VIP {good.VipLevel}");
    }

    /// <summary>
    /// Begins the purchase of a prize, or tells the player the first reason why he can't have it. Items of the game
    /// only need a confirmation.
    /// </summary>
    public void Choose(byte shop, tagShopItemConfig good)
    {
        var me = Player.RoleMe;
        var isAffordable = good.IsAffordable(1, me.GetGlobel(), me.GetMedal(), me.GetCurrency());
        var prizesLeft = Player.RoleInfo.GetCanUseCashSum();
        var isSoldOut = good.ShopType == SIT_EntityCard && StockOf(good) is not { CardCount: > 0 };
        var needsChatAccount = good.ShopType != SIT_EntityCard;
        var isChatAccountMissing = Shop is { weixinNickname: "" } or { weixinOpenID: "" };

        if (good.ShopType == SIT_Normal)
            AskToConfirm(shop, good);
        else if (prizesLeft == 0)
            Windows.Tip("ExchangeNumZero", TipSeconds);
        else if (me.GetVipLevel() < good.VipLevel)
            ShowQuestion("ShopResult_VipLevelNotReached", MssageType.VIP_UnLock_Msg_7, good.VipLevel);
        else if (!isAffordable)
            MsgEventHandle.Tell(UserOperateMessage.UOM_Shop_BuyItem_Failed_5);
        else if (isSoldOut)
            Windows.Tip("EntityCardStoreIsZero", TipSeconds);
        else if (good.ShopType == SIT_AlipayHongBao)
            PayOut(shop, good.ItemInde);
        else if (needsChatAccount && isChatAccountMissing)
            ShowQuestion("NotBindWeixinAccount", MssageType.BindWeixinAccount);
        else if (RoleShop.IsCardInTheWay(good))
            MsgEventHandle.Tell(UserOperateMessage.UOM_Item_UseItem_Failed_7);
        else if (IsAddressMissing(good.ShopType))
            Windows.ShowExchangeMaterial(good.ItemInde);
        else
            AskToConfirm(shop, good);
    }

    /// <summary>
    /// Buys the prize after the player has agreed on its web page. Works once, and only while the page that was opened
    /// for the prize is shown.
    /// </summary>
    public void BuyFromPage()
    {
        if (m_OnPage is not { } order || WebView.Instance.Page != order.Page)
            return;
        m_OnPage = null;
        Shop.ShopItem(order.Shop, order.Good, itemSum: 1);
    }

    private static void ShowQuestion(string key, MssageType kind, params ReadOnlySpan<object?> args)
    {
        var question = StringTable.Instance.GetString(key, args);
        GlobalEffectMgr.Instance.ShowMessageBox(question, kind, roomId: 0, exData: 0);
    }

    private static void AskToConfirm(byte shop, tagShopItemConfig good)
    {
        var texts = Shop.TagShopConfig?.ShopItemStrMap.GetValueOrDefault(good.ItemInde);
        var question = StringTable.Instance.GetString("ExchangeShopBindTips2", SayPrice(good), texts?.ItemDec);
        GlobalEffectMgr.Instance.ShowMessageBox(question, MssageType.ExchangeShopTips3, shop, good.ItemInde);
    }

    /// <summary>Whether the hall doesn't know yet where to send a prize, or which phone gets the credit.</summary>
    private static bool IsAddressMissing(ShopItemType kind)
    {
        if (kind is not (SIT_Entity or SIT_PhonePay))
            return false;
        var addresses = Player.EntityManager;
        if (addresses.GetRoleEntityInfo() is null)
            return true;
        var isKnown = kind == SIT_Entity ? addresses.CheckEntityInfoIsCanUser() : addresses.CheckIsCanPhonePay();
        return !isKnown;
    }

    /// <summary>
    /// Opens a web page that asks for the player's account and then buys the money prize. If the client can't receive
    /// messages from web pages, its own windows do this instead.
    /// </summary>
    private void PayOut(byte shop, byte good)
    {
        if (WebView.Instance.HearsPages)
        {
            var userID = Player.RoleMe.GetUserID();
            var token = ServerSetting.Instance.webToken;
            var language = RunningClient.Current.Host.Preferences.Get("Language");
            var page = WebCall.AddressOf(
                $"/api/exchange/bindbank?userID={userID}&webToken={token}&lang={language}&channelID=3"
            );
            WebView.Instance.ShowWebView(page);
            m_OnPage = (page, shop, good);
        }
        else if (Shop.alipayAccount.Length > 0)
            Windows.ShowShopAlipayHongBaoCheck(shop, good);
        else if (Shop.bankAccount.Length > 0)
            Windows.ShowShopBankHongBaoCheck(shop, good);
        else
            Windows.ShowBindAlipayaccount(shop, good);
    }
}
