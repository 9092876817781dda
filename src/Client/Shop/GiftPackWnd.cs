using Dorvane.Client.Player;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Shop;

/// <summary>Base class of the windows that sell one pack. They show its contents, its price and a button.</summary>
/// <param name="type">The kind of offer that sells the pack.</param>
/// <param name="body">Index of the layout's child that contains everything else.</param>
public abstract class GiftPackWnd(ERechargeType type, int body) : BaseWnd
{
    private const string CloseButton = "1";

    private SRechargeInfo? m_RechargeInfo;

    protected override PanleLayer Layer => PanleLayer.PopWnd2;

    protected Node Body => m_BaseWndObject![body];

    protected abstract void ShowPrice(SRechargeInfo offer);

    protected override void InitAndBindEvent()
    {
        Body.OnClick("Buy", OnGetReward);
        Body.OnClick(CloseButton, ShutDown);
        // Keeps the last known offer if there is none now.
        m_RechargeInfo = Offers.Find(type) ?? m_RechargeInfo;
        if (m_RechargeInfo is not { } offer)
            return;
        Body.SetText("Text", offer.Description);
        Body.SetText("Again", offer.Description);
        var contents = Body.At("ScrollView")[1].Need<Grid>();
        var gifts = Grants.Of((uint)offer.AddRewardID);
        contents.Fill(gifts, static (row, gift) =>
        {
            row.SetSprite("ItemIcon", gift.Item.ItemIcon);
            row.SetText("ItemDes", gift.Amount);
        });
        ShowPrice(offer);
        // Closes the window if an earlier payment is credited while it is open and the offer can't be bought again.
        Hear<OffersChanged>(_ =>
        {
            if (Offers.IsOver(offer))
                ShutDown();
        });
    }

    /// <summary>Closes the window and starts the payment.</summary>
    private void OnGetReward()
    {
        if (m_RechargeInfo is not { } offer)
            return;
        ShutDown();
        GlobalHallUIMgr.Instance.ShowRechargeWnd(offer.RechargeID);
    }
}
