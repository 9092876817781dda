using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Shop.Exchange;

/// <summary>
/// Shows a money prize and the account to which it will be paid. The player buys the prize or enters another account.
/// </summary>
public abstract class HongBaoCheck : BaseWnd
{
    [At("Close")] private readonly PushButton m_Close = null!;
    [At("ModifyBind")] private readonly PushButton m_ModifyBind = null!;
    [At("Shop")] private readonly PushButton m_Shop = null!;
    [At("ItemName")] private readonly Label m_ItemName = null!;
    [At("ItemTip")] private readonly Label m_ItemTip = null!;
    private byte m_ShopID;
    private byte m_ItemIndex;

    protected static RoleShop Shop => PlayerRole.Instance.ShopManager;

    /// <summary>
    /// Opens the window that asks for another account. The arguments are the prize's shop and its index there.
    /// </summary>
    protected abstract Action<byte, byte> Binder { get; }

    /// <summary>The fields that show the bound account, with their texts.</summary>
    protected abstract (TextField Field, string Text)[] Account { get; }

    /// <summary>Shows a prize, even if the window is already open with another one.</summary>
    public void ShopItem(byte shop, byte item)
    {
        m_ShopID = shop;
        m_ItemIndex = item;
        OpenUI(OpenUIStyle.None);
    }

    protected override void InitAndBindEvent()
    {
        m_Close.Clicked += ShutDown;
        m_ModifyBind.Clicked += () =>
        {
            ShutDown();
            Binder(m_ShopID, m_ItemIndex);
        };
        m_Shop.Clicked += () =>
        {
            ShutDown();
            Shop.ShopItem(m_ShopID, m_ItemIndex, itemSum: 1);
        };
        var shop = Shop.TagShopConfig;
        if (shop is null)
            return;
        var texts = shop.ShopItemStrMap.GetValueOrDefault(m_ItemIndex);
        if (texts is null)
            return;
        // The price is in hundredths of a red packet.
        var price = shop.ShopItemMap[m_ItemIndex].PriceMabel / 100m;
        m_ItemName.Text = texts.ItemName;
        m_ItemTip.Text = StringTable.Instance.GetString("ShopAlipayHongBao", price, texts.ItemName);
        foreach (var (field, text) in Account)
        {
            field.Text = text;
            field.IsOn = false;
        }
    }
}
