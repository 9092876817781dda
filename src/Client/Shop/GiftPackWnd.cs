using Dorvane.Client.Player;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Shop;

/// <summary>Sells one pack: what is in it, what it costs, and a button.</summary>
/// <param name="type">Which pack.</param>
/// <param name="body">The child of the layout in which all of it stands.</param>
public abstract class GiftPackWnd(ERechargeType type, int body) : BaseWnd
{
    private SRechargeInfo? m_RechargeInfo;

    protected override PanleLayer Layer => PanleLayer.PopWnd2;

    protected Node Body => m_BaseWndObject![body];

    protected abstract void ShowPrice(SRechargeInfo offer);

    protected override void InitAndBindEvent()
    {
        Body.OnClick("0", OnGetReward);
        Body.OnClick("1", ShutDown);
        m_RechargeInfo = Offers.Find(type) ?? m_RechargeInfo;
        if (m_RechargeInfo is not { } offer)
            return;
        Body.SetText("4", offer.Description);
        Body.SetText("5", offer.Description);
        Body.At("ScrollView")[1].Need<Grid>().Fill(Grants.Of((uint)offer.AddRewardID), static (row, thing) =>
        {
            row.SetSprite("ItemIcon", thing.Item.ItemIcon);
            row.SetText("ItemDes", thing.Amount);
        });
        ShowPrice(offer);
        // Paid for late, while its window is open, it isn't offered any more.
        Hear<OffersChanged>(_ =>
        {
            if (Offers.IsOver(offer))
                ShutDown();
        });
    }

    /// <summary>The window makes room for the payment.</summary>
    private void OnGetReward()
    {
        if (m_RechargeInfo is not { } offer)
            return;
        ShutDown();
        GlobalHallUIMgr.Instance.ShowRechargeWnd(offer.RechargeID);
    }
}
