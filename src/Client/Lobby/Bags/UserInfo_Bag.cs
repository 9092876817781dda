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
    private const float Faint = 0.55f;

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

    public void RefreshBagItem()
    {
        var held = Bag.GetAllItemMap()?.Values.ToLookup(static thing => thing.ItemID);
        var shop = FishConfig.Instance.m_ShopInfo.ShopMap.GetValueOrDefault(ShopID);
        var told = new HashSet<uint>();
        m_Grid.Fill(
            [.. (shop?.ShopItemMap.Values ?? Enumerable.Empty<tagShopItemConfig>()).Where(IsShown)],
            (cell, good) =>
            {
                // If the shop has two offers of the same item, only the first one shows how many the player has.
                var things = told.Add(good.ItemInfo.ItemID) ? held?[good.ItemInfo.ItemID].ToArray() ?? [] : [];
                var sum = things.Length == 0 ? 0 : Bag.GetItemSum(good.ItemInfo.ItemID, false);
                var texts = shop!.ShopItemStrMap[good.ItemInde];
                cell.SetSprite("IconSprite", texts.ItemIcon);
                cell.SetText("Name", StringTable.Instance.GetString(texts.ItemName));
                cell.SetText("Use", StringTable.Instance.GetString(texts.ItemDec));
                cell.SetText("NumberLabel", $"{sum:N0}");
                cell.At("IconSprite").Alpha = sum == 0 ? Faint : 1;
                cell.OnClick(() => OnItemClick(good, things.LastOrDefault()));
            }
        );
    }

    /// <summary>
    /// Whether the bag shows an item. Besides items that the configuration hides, it leaves out cannons, treasure bowls
    /// that <see cref="JBPSetting"/> hides, the cards 907 to 910, which multiply wins and are shown in their game, and
    /// gold beans, which are on the name card.
    /// </summary>
    private static bool IsShown(tagShopItemConfig good) =>
        good.IsBagShow
        && JBPSetting.ShowJBP(good.ItemInfo.ItemID)
        && good.ItemInfo.ItemID is not (>= 907 and <= 910)
        && Items.GetValueOrDefault(good.ItemInfo.ItemID)?.ItemTypeID
            is not (EItemType.IT_GoldBean or EItemType.IT_Cannon);

    private void OnItemClick(tagShopItemConfig good, tagItemInfo? thing)
    {
        var rules = FishConfig.Instance.m_SystemConfig;
        if (thing is not null && Items.GetValueOrDefault(thing.ItemID)?.ItemTypeID == EItemType.IT_GlobelBag)
            GlobalHallUIMgr.Instance.ShowTreasurebowl(thing.ItemOnlyID, thing.ItemID);
        else if (thing is not null && thing.ItemID == rules.SendMessageItemID)
            GlobalHallUIMgr.Instance.ShowBugleWnd();
        else if (thing is not null && thing.ItemID == rules.ChangeNameItemID)
            m_Rename();
        else
            GlobalHallUIMgr.Instance.ShowConfirmBuyWnd(good.ItemInde, ShopID, 1, false);
    }
}
