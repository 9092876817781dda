using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Shop;

/// <summary>Fills a row with an offer, in the same way for every window. A click on the row buys the offer.</summary>
public static class OfferRow
{
    public static void Show(Node row, SRechargeInfo offer)
    {
        row.SetText("Number", Utility.NumberToStr(offer.Number));
        row.SetText("Price", offer.PriceString);
        row.SetSprite("Picture", offer.Picture);
        row.At("Bonus").Shown = offer.NumberExtra > 0;
        row.SetText("Bonus/0", "+" + Utility.NumberToStr(offer.NumberExtra));
        var total = Utility.NumberToStr(offer.Total);
        row.SetText("Total", StringTable.Instance.GetString("Total", total));
        row.OnClick(() => GlobalHallUIMgr.Instance.ShowRechargeWnd(offer.RechargeID));
    }
}
