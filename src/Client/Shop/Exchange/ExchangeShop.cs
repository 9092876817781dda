/*
 * Builds the tabs and keeps their pages current through events: a role change updates the number
 * of prizes left, PrizeStockChanged refills the prizes and PrizeLogChanged refills the log. Both
 * item pages take their goods from PrizesOf and draw them with ShowPrize. A click on a row hands
 * the item to PrizePurchase.Choose, which decides how the purchase goes on. InitAndBindEvent
 * attaches the handlers before it requests the log and the stock.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;
using static Dorvane.Client.Config.ShopItemType;

namespace Dorvane.Client.Shop.Exchange;

/// <summary>
/// The exchange shop, with four tabs: prizes, game items, gift codes, and the prizes that players got recently.
/// </summary>
[Layout("ExtraRes/UI/Predab/ShopSys/", "ExchangeShop")]
public sealed class ExchangeShop : BaseWnd
{
    private const byte ShopID = 3;
    /// <summary>
    /// Positions among the children of m_TabButtons, so they must follow the order of the buttons
    /// in the layout.
    /// </summary>
    private const int CardTab = 0;
    private const int GoldTab = 1;

    [At("Btns/Close")] private readonly PushButton m_Close = null!;
    [At("Btns/Help")] private readonly PushButton m_Help = null!;
    [At("Btns/Grid")] private readonly Node m_TabButtons = null!;
    [At("ShopEntityCard")] private readonly Node m_CardPage = null!;
    [At("ShopEntityCard/Tips/DayRemaining")] private readonly Label m_DayRemaining = null!;
    [At("ShopEntityCard/ScrollView/Grid")] private readonly Grid m_Cards = null!;
    [At("ShopGold")] private readonly Node m_GoldPage = null!;
    [At("ShopGold/ScrollView/Grid")] private readonly Grid m_Goods = null!;
    [At("CDKey")] private readonly Node m_CodePage = null!;
    [At("CDKey/Input")] private readonly TextField m_CDKeyUIInput = null!;
    [At("CDKey/OnOKBtn")] private readonly PushButton m_UseCode = null!;
    [At("ShopLog")] private readonly Node m_LogPage = null!;
    [At("ShopLog/ScrollView/Grid")] private readonly Grid m_Log = null!;
    [At("ShopLog/HaveNone")] private readonly Node m_NoLog = null!;

    private static RoleShop Shop => PlayerRole.Instance.ShopManager;

    /// <summary>Opens the web page that explains the exchange shop.</summary>
    internal static void ShowHelp()
    {
        var page = WebCall.AddressOf($"/api/ostrel/help?lang={RoleShop.Nation}&channelID=3");
        WebView.Instance.ShowWebView(page);
    }

    protected override void InitAndBindEvent()
    {
        m_Close.Clicked += ShutDown;
        m_Help.Clicked += ShowHelp;
        // Submitting the text acts like a click on the button, so both ways run UseCode.
        m_CDKeyUIInput.Submitted += _ => m_UseCode.Click();
        m_UseCode.Clicked += UseCode;

        // Puts the cursor back into the field after a code was refused, so that the player can correct it.
        Hear<tagUserOperationEvent>(e =>
        {
            if (RoleExChange.IsRefusal(e.pCode))
                Focus(m_CDKeyUIInput);
        });

        BindTabs();
        Follow<tagRoleChangeEvent>(SetDayRemaining);
        Follow<PrizeStockChanged>(ShowShopEntityCardPanel);
        Follow<PrizeLogChanged>(ShowLogInfo);
        // Filled once per opening: unlike the prizes, these goods show no stock that could change.
        var gameItems = PrizesOf(static kind => kind == SIT_Normal);
        m_Goods.Fill(gameItems, ShowPrize);

        Shop.SendGetLog();
        Shop.GetEntityCardFromWeb();
        // Requests the player's address now, so that he needn't wait for it when he chooses a prize.
        _ = PlayerRole.Instance.EntityManager.GetRoleEntityInfo();
    }

    private static List<tagShopItemConfig> PrizesOf(Func<ShopItemType, bool> isWanted)
    {
        // Without a shop configuration the page is simply empty.
        if (Shop.TagShopConfig is not { } shop)
            return [];
        return [.. shop.ShopItemMap.Values.Where(good => isWanted(good.ShopType))];
    }

    private static void ShowPrize(Node row, tagShopItemConfig good)
    {
        // The configuration can't be null here, because PrizesOf yields goods only when it exists.
        // Each good also needs an entry in ShopItemStrMap under its ItemInde.
        var texts = Shop.TagShopConfig!.ShopItemStrMap[good.ItemInde];
        row.SetSprite("ItemIcon", texts.ItemIcon);
        // The configured text marks a line break with a slash and an n, which are replaced by a
        // real line break.
        row.SetText("ItemDes", texts.ItemDec.Replace("/n", "\n", StringComparison.Ordinal));
        var (price, currencyIcon, _) = PrizePurchase.PriceOf(good);
        row.SetText("ItemPrice", price);
        row.SetSprite("PriceIcon", currencyIcon);
        // An unknown stock counts as 0. StockOf compares hundredths with whole units: an ItemSum
        // of 5000 finds the entry whose CardValue is 50. The number is visible for shopping cards
        // only.
        var stock = PrizePurchase.StockOf(good)?.CardCount ?? 0;
        row.At("ItemStore").Shown = good.ShopType == SIT_EntityCard;
        row.SetText("ItemStore", StringTable.Instance.GetString("EntityCardStore", stock));
        PrizePurchase.ShowVip(row, good);
        row.OnClick(() => PrizePurchase.Instance.Choose(ShopID, good));
    }

    private void BindTabs()
    {
        // If the server doesn't set this, the prize tab is hidden and the shop opens on the game
        // items.
        var hasCards = ServerSetting.Instance.ReadServerConfig("exchangeEntity", false);
        m_TabButtons[CardTab].Shown = hasCards;
        // The pages are listed in the order of the buttons, since a tab and its page belong
        // together by position.
        var tabs = new Tabs(m_TabButtons.Children, m_CardPage, m_GoldPage, m_CodePage, m_LogPage)
        {
            Chosen = hasCards ? CardTab : GoldTab,
        };
        // Attached after the first tab was chosen, so InitAndBindEvent has to request the log
        // itself for the first time.
        tabs.Changed += tab =>
        {
            if (m_TabButtons[tab].Name == "ShopLog")
                Shop.SendGetLog();
            else if (m_TabButtons[tab].Name == "CDKey")
                Focus(m_CDKeyUIInput);
        };
    }

    private void UseCode()
    {
        var isSent = PlayerRole.Instance.RoleExChange.OnUseExChangeCode(m_CDKeyUIInput.Text);
        m_UseCode.Await<LC_Cmd_RoleUseExChangeCode>(isSent, ButtonVerbs.Moment);
    }

    private void SetDayRemaining()
    {
        // PrizePurchase.Choose reads the same number and refuses prizes, but not game items, when
        // it is 0.
        var left = PlayerRole.Instance.RoleInfo.GetCanUseCashSum();
        m_DayRemaining.Text = StringTable.Instance.GetString("ExchangShopTips2", left);
    }

    private void ShowShopEntityCardPanel()
    {
        // The exact opposite of the filter for game items, so each good appears on one of the two
        // pages and a new kind lands here.
        var prizes = PrizesOf(static kind => kind != SIT_Normal);
        m_Cards.Fill(prizes, ShowPrize);
    }

    private void ShowLogInfo()
    {
        m_NoLog.Shown = Shop.ExchagneLogInfos.Count == 0;
        m_Log.Fill(Shop.ExchagneLogInfos, static (row, prize) =>
        {
            row.SetText("ItemTime", prize.TimeLog);
            row.SetText("Itemdes", StringTable.Instance.GetString("Successfully_redeemed", prize.ItemName));
            row.At("BgLight").Shown = Shop.GetIsShowLogLight(prize.ItemName);
        });
    }
}
