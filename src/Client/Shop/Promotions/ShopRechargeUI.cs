/*
 * Shows an offer's name and price above a grid of payment methods, and starts the payment when the
 * player picks one. ShowRechargeWnd stores the offer first, because the binding code, the rows and
 * the click handlers read it from the field. The methods come from the web site at the first
 * opening, and later openings reuse the list.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Shop.Promotions;

/// <summary>Lets the player choose a payment method for an offer. This window is never opened.</summary>
[Layout("ExtraRes/UI/Predab/", "ReCharge")]
public sealed class ShopRechargeUI : BaseWnd
{
    private const int FullPrice = 100;
    private const int Recommended = 100;

    [At("PayList/Grid")] private readonly Grid m_Grid = null!;
    private SRechargeInfo m_RechargeInfo = null!;
    /// <summary>
    /// Null until a request has succeeded. A failed one leaves it null, so the next opening asks
    /// again.
    /// </summary>
    private List<PayChannel>? m_Channels;

    protected override PanleLayer Layer => PanleLayer.PopWnd3;

    /// <summary>Opens the window for an offer, which must exist.</summary>
    public void ShowRechargeWnd(int rechargeID)
    {
        m_RechargeInfo = PlayerRole.Instance.ShopManager.RechargeInfoList[rechargeID];
        if (m_BaseWndObject is null)
            OpenUI(OpenUIStyle.None);
    }

    protected override void InitAndBindEvent()
    {
        m_BaseWndObject!.SetText("Name", m_RechargeInfo.Name);
        m_BaseWndObject!.SetText("Price", m_RechargeInfo.PriceString);
        if (m_Channels is not null)
        {
            ShowChannels();
            return;
        }
        WebCall.Ask(RunningClient.Current.Stage.World, $"/api/normal/paylist?payType=1&channelID=3", answer =>
        {
            // The list is kept until the program ends, even if the player has closed the window in the meantime.
            if (answer.Error is null)
                m_Channels = answer["data"].Each(PayChannel.Read);
            // The answer can arrive after the window has closed, when there is no grid to fill.
            if (m_BaseWndObject is not null)
                ShowChannels();
        });
    }

    protected override void OnClose() => ShutDown();

    /// <summary>
    /// After a failed request the list is still null, and the grid is filled with no rows.
    /// </summary>
    private void ShowChannels() => m_Grid.Fill(m_Channels ?? [], ShowChannel);

    private void ShowChannel(Node row, PayChannel channel)
    {
        // Discount is what remains to be paid: 80 means that the label gets 100 - 80 = 20, while
        // 100 hides it and shows the offer's own price string.
        var isCheaper = channel.Discount < FullPrice;
        row.SetText("PayChannel", channel.Name);
        row.At("Recommand").Shown = channel.Weight > Recommended;
        row.At("Discount").Shown = isCheaper;
        row.SetText("Discount", StringTable.Instance.GetString("Discount", FullPrice - channel.Discount));
        row.SetText("BuyBtn/0", isCheaper ? DiscountPrice(channel) : m_RechargeInfo.PriceString);
        // The prefix also matches https. For other values, such as an empty one, no picture is
        // requested.
        if (channel.PayIcon.StartsWith("http", StringComparison.Ordinal))
            WebPictures.GetTextrueByUrl(channel.PayIcon, row.At("PayIcon").Need<Photo>());
        row.OnClick("BuyBtn", () =>
        {
            var userID = PlayerRole.Instance.RoleMe.GetUserID();
            GlobalHallUIMgr.Instance.ShowShopLoading();
            PayManager.Instance.Pay(userID, m_RechargeInfo.RechargeID, channel.PayType, "google");
        });
    }

    /// <summary>
    /// A price of 999 at 80 percent gives 80 * 999 / 10,000 = 7.992. The cast keeps the product
    /// from overflowing an int, and the decimal divisor keeps the fraction.
    /// </summary>
    private string DiscountPrice(PayChannel channel)
    {
        // The price is in cents, the discount in percent.
        var price = (long)channel.Discount * m_RechargeInfo.Price / 10_000m;
        return StringTable.Instance.GetString("DiscountPrice", price);
    }
}
