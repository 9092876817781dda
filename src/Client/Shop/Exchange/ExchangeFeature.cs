using Dorvane.Client.Player;

namespace Dorvane.Client.Shop.Exchange;

/// <summary>
/// Registers the shops for items and prizes, and the windows that ask for what is needed to deliver a prize.
/// </summary>
internal sealed class ExchangeFeature : IFeature
{
    private readonly ShopLogicMgr m_ShopLogicMgr = new();
    private readonly ExchangeShop m_ExchangeShop = new();
    private readonly ExchangeShopHelp m_Help = new();
    private readonly ExchangeShopMaterial m_Material = new();
    private readonly BindAlipayAccount m_BindAlipay = new();
    private readonly BindBankAccount m_BindBank = new();
    private readonly ShopAlipayHongbaoCheck m_AlipayCheck = new();
    private readonly ShopBankHongbaoCheck m_BankCheck = new();
    private readonly ShopEntityCardSuccess m_Card = new();

    public void Begin(GlobalHallUIMgr windows, News news)
    {
        windows.ShowShopSysWnd = m_ShopLogicMgr.ShowShopWndUI;
        windows.IsInShop = m_ShopLogicMgr.IsShow;
        windows.ShowExchangeShop = () => Open(m_ExchangeShop);
        windows.ShutDownExchangeShop = m_ExchangeShop.ShutDown;
        windows.ShowExchangeShopHelp = () => Open(m_Help, OpenUIStyle.ScaleFade);
        windows.ShowExchangeMaterial = m_Material.Show;
        windows.BuyExchangeItem = PrizePurchase.Instance.BuyFromPage;
        windows.ShowBindAlipayaccount = (shop, item) => OpenForPrize(m_BindAlipay, shop, item);
        windows.ShowBindBankAccount = (shop, item) => OpenForPrize(m_BindBank, shop, item);
        windows.ShowShopAlipayHongBaoCheck = m_AlipayCheck.ShopItem;
        windows.ShowShopBankHongBaoCheck = m_BankCheck.ShopItem;
        windows.ShowShopEntityCardSuccess = m_Card.Show;
        windows.LastingWindows.Add(m_ExchangeShop);
    }

    /// <summary>Opens a window, unless it is already open.</summary>
    private static void Open(BaseWnd window, OpenUIStyle style = OpenUIStyle.None)
    {
        if (!window.IsShow())
            window.OpenUI(style);
    }

    /// <summary>
    /// Opens a window that asks for an account, and remembers the prize: the player can buy it once the hall has stored
    /// the account.
    /// </summary>
    private static void OpenForPrize(BaseWnd window, byte shop, byte item)
    {
        PlayerRole.Instance.ShopManager.PrizeShop = shop;
        PlayerRole.Instance.ShopManager.PrizeIndex = item;
        Open(window);
    }
}
