/*
 * Opens a window for one card, writes its number and password into labels and lets the player copy
 * either. Show does the work that depends on the card, while InitAndBindEvent binds the two
 * buttons that close the window and lead back to the exchange shop.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Platform;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Shop.Exchange;

/// <summary>
/// Shows the number and password of a shopping card that the player has just got. The window doesn't keep them; the
/// hall also sends them by mail.
/// </summary>
[Layout("ExtraRes/UI/Predab/", "ShopEntityCardSuccess")]
public sealed class ShopEntityCardSuccess : BaseWnd
{
    [At("CopyCardID")] private readonly PushButton m_CopyID = null!;
    [At("CopyCardPassword")] private readonly PushButton m_CopyPassword = null!;
    [At("OK")] private readonly PushButton m_Ok = null!;
    [At("Close")] private readonly PushButton m_Close = null!;
    [At("Success")] private readonly Label m_Success = null!;
    [At("CardID")] private readonly Label m_CardID = null!;
    [At("CardPassword")] private readonly Label m_CardPassword = null!;

    public void Show(byte item, string id, string password)
    {
        OpenUI(OpenUIStyle.None);
        // The handlers capture the bare values, so the clipboard gets those and not the text
        // formatted for the labels.
        m_CopyID.Clicked += () => NativeInterface.CopyToClipboard(id);
        m_CopyPassword.Clicked += () => NativeInterface.CopyToClipboard(password);
        m_CardID.Text = StringTable.Instance.GetString("CardID", id);
        m_CardPassword.Text = StringTable.Instance.GetString("CardPassword", password);
        var shop = PlayerRole.Instance.ShopManager.TagShopConfig;
        var texts = shop?.ShopItemStrMap.GetValueOrDefault(item);
        // Without a shop configuration, or without texts for this item, the label is left as it is
        // and the card is still shown.
        if (texts is not null)
            m_Success.Text = StringTable.Instance.GetString("ShopEntityCardSuccess", texts.ItemName);
    }

    protected override void InitAndBindEvent()
    {
        m_Ok.Clicked += OnClick_Close;
        m_Close.Clicked += OnClick_Close;
    }

    private void OnClick_Close()
    {
        ShutDown();
        GlobalHallUIMgr.Instance.ShowExchangeShop();
    }
}
