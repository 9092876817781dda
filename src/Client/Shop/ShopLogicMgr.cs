using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Shop.Exchange;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Shop;

/// <summary>The shops for items, cannons and prizes, and the player's bag, each on a tab.</summary>
[Layout("ExtraRes/UI/Predab/ShopSys/", "ShopSysWndUI0")]
public sealed class ShopLogicMgr : BaseWnd
{
    private const byte PropertyShop = 1;
    private const byte CannonShop = 2;
    private const byte MaterialShop = 3;
    private const int FewestCells = 14;
    private const int CellsInLine = 7;

    [At("0")] private readonly Node m_ShopWndBtns = null!;
    [At("1")] private readonly Node m_WndTopInfo = null!;
    [At("2/0/ScrollView/Grid")] private readonly Grid m_PropertyShopWnd = null!;
    [At("2/1/ScrollView/Grid")] private readonly Grid m_DaPaoShopWnd = null!;
    [At("2/2/ScrollView/Grid")] private readonly Grid m_MaterailShopWnd = null!;
    [At("2/2/Notices/Grid")] private readonly Grid m_Notices = null!;
    [At("2/4/Cannons/Grid")] private readonly Grid m_Cannons = null!;
    [At("2/4/ScrollView/Grid")] private readonly Grid m_KnapsackShopWnd = null!;
    private readonly PropertyDescWnd m_PropertyDesc = new();
    private Shop_Type m_ShopType;

    protected override bool IsPopUp => true;

    private static PlayerRole Player => PlayerRole.Instance;

    private static GlobalHallUIMgr Windows => GlobalHallUIMgr.Instance;

    private static Dictionary<uint, tagItemConfig> Items => FishConfig.Instance.m_ItemInfo.m_ItemMap;

    public void ShowShopWndUI(int type)
    {
        m_ShopType = (Shop_Type)type;
        if (m_BaseWndObject is null)
            OpenUI(OpenUIStyle.None);
    }

    public override void ShutDown()
    {
        m_PropertyDesc.ShutDown();
        base.ShutDown();
    }

    protected override void InitAndBindEvent()
    {
        Node[] pages = [.. m_BaseWndObject![2].Children];
        _ = new Tabs(m_ShopWndBtns.Children, pages) { Chosen = (int)m_ShopType };
        // Hides the tab with prizes if the server has switched off the exchange shop.
        m_ShopWndBtns[(int)Shop_Type.Shop_Material].Shown = ServerSetting.Instance.IsShowSystem(GameSystem.Exchange);
        m_WndTopInfo.At("0/2").OnClick(static () => Windows.ShowPayWnd(PayType.Gold));
        m_WndTopInfo.At("1/2").OnClick(static () => Windows.ShowPayWnd(PayType.Diamond));

        Follow<tagRoleChangeEvent>(UpdateUserGold);
        Follow<tagRoleVipChangeEvent>(() =>
        {
            ShowGoods(m_PropertyShopWnd, PropertyShop);
            ShowGoods(m_MaterailShopWnd, MaterialShop);
        });
        Follow<tagAnnouncementChangeEvent>(UpdateNoticeDate);
        Hear<tagLauncherDataChangeEvent>(_ => ShowCannons());
        Follow<tagItemChangeEvent>(() =>
        {
            ShowCannons();
            ShowKnapsackItemInfo();
        });
    }

    protected override void OnClose() => ShutDown();

    private static void ShowGoods(Grid grid, byte shopID)
    {
        var shop = FishConfig.Instance.m_ShopInfo.ShopMap.GetValueOrDefault(shopID);
        if (shop is null)
            return;
        var goods = shop.ShopItemMap.Values.Where(static good => JBPSetting.ShowJBP(good.ItemInfo.ItemID));
        grid.Fill([.. goods], (row, good) => ShowGood(row, good, shop.ShopItemStrMap[good.ItemInde], shopID));
    }

    private static void ShowGood(Node row, tagShopItemConfig good, tagShopItemStr texts, byte shopID)
    {
        var price = ShopPrice.Of(good);
        var isCannon = shopID == CannonShop;
        // Only a cannon that never expires can't be bought again.
        var isOwned = false;
        if (isCannon && good.ItemInfo.LastMin == 0)
            isOwned = Windows.OwnsForGood((ushort)good.ItemInfo.ItemID);
        row.SetSprite("ItemIcon", texts.ItemIcon);
        row.SetText("ItemDes", TextOf(texts.ItemName));
        row.SetText("ItemStore", $"x {good.ItemInfo.ItemSum:N0}");
        // Shows the amount of ordinary items only, not of cannons or real-world prizes. That of a prize is in cents,
        // and its name already says what it is worth.
        row.At("ItemStore").Shown = !isCannon && good.ShopType == ShopItemType.SIT_Normal;
        row.SetText("ItemPrice", isOwned ? StringTable.Instance.GetString("Shop_Owned") : price.Tag);
        row.SetSprite("PriceIcon", isOwned ? "done" : price.Icon);
        PrizePurchase.ShowVip(row, good);
        row.Need<PushButton>().IsEnabled = !isOwned;
        row.OnClick(() => Buy(good, shopID));
    }

    private static void Buy(tagShopItemConfig good, byte shopID)
    {
        const uint amount = 1;
        const bool isGuided = false;
        Windows.ShowConfirmBuyWnd(good.ItemInde, shopID, amount, isGuided);
    }

    /// <summary>
    /// Returns the text with this key, or the argument itself if there is none: the shop tables contain both keys and
    /// texts.
    /// </summary>
    internal static string TextOf(string keyOrText)
    {
        var text = StringTable.Instance.GetString(keyOrText);
        return text.Length > 0 ? text : keyOrText;
    }

    private void UpdateUserGold()
    {
        m_WndTopInfo.SetText("0/1", Utility.NumberToStr(Player.RoleMe.GetGlobel()));
        m_WndTopInfo.SetText("1/1", Utility.NumberToStr(Player.RoleMe.GetCurrency()));
        m_WndTopInfo.SetText("2/1", Utility.GetMedalNumShow(Player.RoleMe.GetMedal()));
    }

    /// <summary>
    /// Shows which players got which prizes recently. Prizes that are missing from the client's tables are skipped.
    /// </summary>
    private void UpdateNoticeDate()
    {
        var lines = new List<string>();
        foreach (var win in Player.RoleAnnouncement.GetAllAnnouncementList() ?? [])
        {
            var shop = FishConfig.Instance.m_ShopInfo.ShopMap.GetValueOrDefault(win.ShopID);
            var prize = shop?.ShopItemStrMap.GetValueOrDefault(win.ShopOnlyID);
            if (prize is not null)
                lines.Add(StringTable.Instance.GetString("Shop_Winner", win.NickName, TextOf(prize.ItemName)));
        }
        m_Notices.Fill(lines, static (row, line) => row.SetText("Label", line));
    }

    /// <summary>
    /// Shows the cannons for sale and, in the bag, all cannons. One that the player can't use yet shows the VIP level
    /// that unlocks it.
    /// </summary>
    private void ShowCannons()
    {
        if (Player.ItemManager.GetAllItemMap() is not null)
            ShowGoods(m_DaPaoShopWnd, CannonShop);
        var all = LauncherSetting.Instance.LauncherDataList;
        var cannons = all.Where(static cannon => Items.ContainsKey(cannon.nItemid));
        m_Cannons.Fill([.. cannons], static (row, cannon) =>
        {
            var item = Items[cannon.nItemid];
            var isOwned = Player.RoleLauncher.IsCanUseLauncher(cannon.ID);
            var unlockLevel = Player.RoleLauncher.LauncherIsVipUse(cannon.ID);
            row.SetSprite("Icon", item.ItemIcon);
            row.SetText("Name", item.ItemName);
            row.At("Owned").Shown = isOwned;
            row.SetText("Vip", isOwned ? "" : $"VIP {unlockLevel}");
        });
    }

    /// <summary>Shows the player's items except cannons, followed by empty cells that fill up the last line.</summary>
    private void ShowKnapsackItemInfo()
    {
        var owned = Player.ItemManager.GetAllItemMap()?.Values ?? [];
        List<tagItemInfo?> cells = [.. owned.Where(IsShownInBag).OrderBy(static item => item.ItemID)];
        var lines = (cells.Count + CellsInLine - 1) / CellsInLine;
        var count = Math.Max(FewestCells, lines * CellsInLine);
        while (cells.Count < count)
            cells.Add(null);
        m_KnapsackShopWnd.Fill(cells, ShowCell);
    }

    /// <summary>Whether the bag shows an item: not cannons, nor items that the client's tables lack.</summary>
    private static bool IsShownInBag(tagItemInfo item) =>
        Items.TryGetValue(item.ItemID, out var config) && config.ItemTypeID != EItemType.IT_Cannon;

    /// <param name="item">Null for an empty cell.</param>
    private void ShowCell(Node cell, tagItemInfo? item)
    {
        var button = cell.Need<PushButton>();
        button.IsOn = item is not null;
        if (item is null)
        {
            cell.SetSprite("Icon", "");
            cell.SetText("Sum", "");
            cell.Need<Sprite>().Name = "plate";
            return;
        }
        var sum = Player.ItemManager.GetItemSum(item.ItemID, isConvert: false);
        cell.SetSprite("Icon", Items[item.ItemID].ItemIcon);
        cell.SetText("Sum", $"{sum:N0}");
        cell.Need<Sprite>().Name = "card-blue";
        button.OnClick(() => OpenItem(item));
    }

    private void OpenItem(tagItemInfo item)
    {
        if (Items[item.ItemID].ItemTypeID == EItemType.IT_GlobelBag)
            Windows.ShowTreasurebowl(item.ItemOnlyID, item.ItemID);
        else if (item.ItemID == FishConfig.Instance.m_SystemConfig.SendMessageItemID)
            Windows.ShowBugleWnd();
        else
            m_PropertyDesc.ShowPropertyDescWnd(item.ItemID, item.ItemOnlyID);
    }
}
