using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Shop;

/// <summary>Sells the pack of the season. The web site can provide a picture for it.</summary>
[Layout("ExtraRes/UI/Predab/ShopSys/", "ActivityGift")]
public sealed class ActivityGift() : GiftPackWnd(ERechargeType.ActivityGift, body: 0)
{
    protected override void ShowPrice(SRechargeInfo offer)
    {
        const string title = "3";
        Body.SetText(title, offer.Name);
        Body.SetText("GetReward/Label", offer.PriceString);
        if (offer.Icon.StartsWith("http://", StringComparison.Ordinal))
            WebPictures.GetTextrueByUrl(offer.Icon, Body.At("Bg").Need<Photo>());
    }
}
