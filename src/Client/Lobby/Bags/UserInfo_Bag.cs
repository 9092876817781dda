using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Shop;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Lobby.Bags;

/// <summary>
/// The player's bag. It also shows items that he lacks but can buy. A click on one of these, or on an item that can't
/// be used here, offers to buy it.
/// </summary>
public sealed class UserInfo_Bag
{
    private const byte ShopID = 1;
    private const float LackingAlpha = 0.55f;

    [At("UserInfo_Bag/ScrollView/Grid")] private readonly Grid m_Grid = null!;
    private readonly Action m_Rename;

    /// <param name="rename">Opens the page where the player changes his name.</param>
    public UserInfo_Bag(Node page, Action rename)
    {
        Lookup.Bind(this, page);
        m_Rename = rename;
    }

    private static RoleItem Bag => PlayerRole.Instance.ItemManager;

    private static Dictionary<uint, tagItemConfig> Items => FishConfig.Instance.m_ItemInfo.m_ItemMap;

    /// <summary>Lists the shop's items that belong in the bag, and how many of each the player has.</summary>
    public void RefreshBagItem()
    {
        var bag = Bag.GetAllItemMap()?.Values.ToLookup(static item => item.ItemID);
        var shop = FishConfig.Instance.m_ShopInfo.ShopMap.GetValueOrDefault(ShopID);
        var goods = shop?.ShopItemMap.Values.Where(IsShown) ?? [];
        var shownItems = new HashSet<uint>();
        m_Grid.Fill([.. goods], (cell, good) =>
        {
            var itemID = good.ItemInfo.ItemID;
            // If the shop has two offers of the same item, only the first one shows how many the player has.
            var isFirst = shownItems.Add(itemID);
            tagItemInfo? held = null;
            if (isFirst)
                held = bag?[itemID].LastOrDefault();
            ShowItem(cell, good, shop!.ShopItemStrMap[good.ItemInde], held);
        });
    }

    /// <param name="held">The item's entry in the player's bag; null if he has none.</param>
    private void ShowItem(Node cell, tagShopItemConfig good, tagShopItemStr texts, tagItemInfo? held)
    {
        var sum = held is null ? 0 : Bag.GetItemSum(held.ItemID, isConvert: false);
        cell.SetSprite("IconSprite", texts.ItemIcon);
        cell.SetText("Name", StringTable.Instance.GetString(texts.ItemName));
        cell.SetText("Use", StringTable.Instance.GetString(texts.ItemDec));
        cell.SetText("NumberLabel", $"{sum:N0}");
        cell.At("IconSprite").Alpha = sum == 0 ? LackingAlpha : 1;
        cell.OnClick(() => OnItemClick(good, held));
    }

    /// <summary>
    /// Whether the bag shows an item. Besides items that the configuration hides, it leaves out cannons, treasure bowls
    /// that <see cref="JBPSetting"/> hides, the cards 907 to 910, which multiply wins and are shown in their game, and
    /// gold beans, which are on the name card.
    /// </summary>
    private static bool IsShown(tagShopItemConfig good)
    {
        var itemID = good.ItemInfo.ItemID;
        if (!good.IsBagShow || !JBPSetting.ShowJBP(itemID))
            return false;

        var multipliesWins = itemID is >= 907 and <= 910;
        var type = Items.GetValueOrDefault(itemID)?.ItemTypeID;
        return !multipliesWins && type is not (EItemType.IT_GoldBean or EItemType.IT_Cannon);
    }

    private void OnItemClick(tagShopItemConfig good, tagItemInfo? held)
    {
        if (held is null)
        {
            Buy(good);
            return;
        }
        var rules = FishConfig.Instance.m_SystemConfig;
        var type = Items.GetValueOrDefault(held.ItemID)?.ItemTypeID;
        if (type == EItemType.IT_GlobelBag)
            GlobalHallUIMgr.Instance.ShowTreasurebowl(held.ItemOnlyID, held.ItemID);
        else if (held.ItemID == rules.SendMessageItemID)
            GlobalHallUIMgr.Instance.ShowBugleWnd();
        else if (held.ItemID == rules.ChangeNameItemID)
            m_Rename();
        else
            Buy(good);
    }

    private static void Buy(tagShopItemConfig good)
    {
        const uint amount = 1;
        const bool isGuided = false;
        GlobalHallUIMgr.Instance.ShowConfirmBuyWnd(good.ItemInde, ShopID, amount, isGuided);
    }
}
