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
        _ = new Tabs(m_ShopWndBtns.Children, [.. m_BaseWndObject![2].Children]) { Chosen = (int)m_ShopType };
        // Hides the tab with prizes if the server has switched off the exchange shop.
        m_ShopWndBtns[(int)Shop_Type.Shop_Material].Shown = ServerSetting.Instance.IsShowSystem(GameSystem.Exchange);
        m_WndTopInfo.At("0/2").OnClick(static () => Windows.ShowPayWnd(PayType.Gold));
        m_WndTopInfo.At("1/2").OnClick(static () => Windows.ShowPayWnd(PayType.Diamond));

        Follow<tagRoleChangeEvent>(UpdateUserGold);
        Follow<tagRoleVipChangeEvent>(() =>
        {
            ShowGoods(m_PropertyShopWnd, 1);
            ShowGoods(m_MaterailShopWnd, 3);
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
        if (FishConfig.Instance.m_ShopInfo.ShopMap.GetValueOrDefault(shopID) is not { } shop)
            return;
        grid.Fill(
            [.. shop.ShopItemMap.Values.Where(static good => JBPSetting.ShowJBP(good.ItemInfo.ItemID))],
            (row, good) =>
            {
                var texts = shop.ShopItemStrMap[good.ItemInde];
                var price = ShopPrice.Of(good);
                var isOwned =
                    shopID == 2 && good.ItemInfo.LastMin == 0 && Windows.OwnsForGood((ushort)good.ItemInfo.ItemID);
                row.SetSprite("ItemIcon", texts.ItemIcon);
                row.SetText("ItemDes", NameOf(texts));
                row.SetText("ItemStore", $"x {good.ItemInfo.ItemSum:N0}");
                // Shows the amount of ordinary items only, not of cannons or real-world prizes. That of a prize is in
                // cents, and its name already says what it is worth.
                row.At("ItemStore").Shown = shopID != 2 && good.ShopType == ShopItemType.SIT_Normal;
                row.SetText("ItemPrice", isOwned ? StringTable.Instance.GetString("Shop_Owned") : price.Tag);
                row.SetSprite("PriceIcon", isOwned ? "done" : price.Icon);
                PrizePurchase.ShowVip(row, good);
                row.Need<PushButton>().IsEnabled = !isOwned;
                row.OnClick(() => Windows.ShowConfirmBuyWnd(good.ItemInde, shopID, 1, false));
            }
        );
    }

    /// <summary>
    /// Returns the name of a good. Some shop tables contain the key of a text, others the text itself.
    /// </summary>
    private static string NameOf(tagShopItemStr texts) =>
        StringTable.Instance.GetString(texts.ItemName) is { Length: > 0 } name ? name : texts.ItemName;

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
        var shops = FishConfig.Instance.m_ShopInfo.ShopMap;
        var news = (Player.RoleAnnouncement.GetAllAnnouncementList() ?? [])
            .Select(prize =>
                (
                    prize.NickName,
                    Prize: shops.GetValueOrDefault(prize.ShopID)?.ShopItemStrMap.GetValueOrDefault(prize.ShopOnlyID)
                )
            )
            .Where(static prize => prize.Prize is not null);
        m_Notices.Fill([.. news], static (row, prize) =>
            row.SetText("Label", StringTable.Instance.GetString("Shop_Winner", prize.NickName, NameOf(prize.Prize!)))
        );
    }

    /// <summary>
    /// Shows the cannons for sale and, in the bag, all cannons. One that the player can't use yet shows the VIP level
    /// that unlocks it.
    /// </summary>
    private void ShowCannons()
    {
        if (Player.ItemManager.GetAllItemMap() is not null)
            ShowGoods(m_DaPaoShopWnd, 2);
        m_Cannons.Fill(
            [.. LauncherSetting.Instance.LauncherDataList.Where(static cannon => Items.ContainsKey(cannon.nItemid))],
            static (row, cannon) =>
            {
                var isOwned = Player.RoleLauncher.IsCanUseLauncher(cannon.ID);
                row.SetSprite("Icon", Items[cannon.nItemid].ItemIcon);
                row.SetText("Name", Items[cannon.nItemid].ItemName);
                row.At("Owned").Shown = isOwned;
                row.SetText("Vip", isOwned ? "" : $"VIP {Player.RoleLauncher.LauncherIsVipUse(cannon.ID)}");
            }
        );
    }

    private void ShowKnapsackItemInfo()
    {
        var held = (Player.ItemManager.GetAllItemMap()?.Values ?? [])
            .Where(static thing => Items.GetValueOrDefault(thing.ItemID) is { ItemTypeID: not EItemType.IT_Cannon })
            .OrderBy(static thing => thing.ItemID)
            .ToList<tagItemInfo?>();
        var cells = Math.Max(FewestCells, (held.Count + CellsInLine - 1) / CellsInLine * CellsInLine);
        m_KnapsackShopWnd.Fill([.. held, .. Enumerable.Repeat<tagItemInfo?>(null, cells - held.Count)], (cell, thing) =>
        {
            cell.SetSprite("Icon", thing is null ? "" : Items[thing.ItemID].ItemIcon);
            cell.SetText("Sum", thing is null ? "" : $"{Player.ItemManager.GetItemSum(thing.ItemID, false):N0}");
            var button = cell.Need<PushButton>();
            button.IsOn = thing is not null;
            cell.Need<Sprite>().Name = thing is null ? "plate" : "card-blue";
            if (thing is not null)
                button.OnClick(() => Look(thing));
        });
    }

    private void Look(tagItemInfo thing)
    {
        if (Items[thing.ItemID].ItemTypeID == EItemType.IT_GlobelBag)
            Windows.ShowTreasurebowl(thing.ItemOnlyID, thing.ItemID);
        else if (thing.ItemID == FishConfig.Instance.m_SystemConfig.SendMessageItemID)
            Windows.ShowBugleWnd();
        else
            m_PropertyDesc.ShowPropertyDescWnd(thing.ItemID, thing.ItemOnlyID);
    }
}
