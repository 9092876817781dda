/*
 * Looks an item up in the client's item table, opens the window and fills it in; the button then
 * uses one of that item and closes the window.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Shop;

/// <summary>
/// Describes an item from the player's bag. An item that can be used, such as a package, gets a button that uses it.
/// </summary>
[Layout("ExtraRes/UI/Predab/ShopSys/", "ShopSysWndUI4")]
public sealed class PropertyDescWnd : BaseWnd
{
    [At("1")] private readonly PushButton m_OpenGiftBtn = null!;
    [At("2")] private readonly Label m_ItemName = null!;
    [At("3")] private readonly Label m_ItemDesc = null!;
    [At("4")] private readonly Sprite m_ItemIcon = null!;
    /// <summary>
    /// Identifies the entry in the bag that the button uses, whereas the item ID only selects the
    /// name, description and icon.
    /// </summary>
    private uint m_ItemOnlyID;

    protected override bool IsPopUp => true;

    private static RoleItem Bag => PlayerRole.Instance.ItemManager;

    public void ShowPropertyDescWnd(uint itemID, uint itemOnlyID)
    {
        // An item that the table lacks only produces a tip, and the window isn't opened.
        if (!FishConfig.Instance.m_ItemInfo.m_ItemMap.TryGetValue(itemID, out var item))
        {
            Tip("Item_No_Exist", 0.5f);
            return;
        }
        m_ItemOnlyID = itemOnlyID;
        // Must come before the lines below, since the widgets are bound from the layout when the
        // window opens.
        OpenUI(OpenUIStyle.None);
        m_ItemName.Text = item.ItemName;
        m_ItemDesc.Text = item.ItemDec;
        m_ItemIcon.Name = item.ItemIcon;
        m_OpenGiftBtn.Node.Shown = Bag.IsCanUserItem(itemID);
    }

    protected override void InitAndBindEvent() =>
        m_OpenGiftBtn.Clicked += () =>
        {
            Bag.OnUseItem(m_ItemOnlyID, 1);
            ShutDown();
        };

    protected override void OnClose() => ShutDown();
}
