/*
 * Fills a grid with the promotion offers and refills it on OffersChanged, while the title and text
 * above it come from the web site's activity list.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Engine.Layout;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Shop.Promotions;

/// <summary>
/// Shows offers that can be bought a few times a day. An offer whose daily limit the player has reached is disabled
/// until the next day.
/// </summary>
[Layout("ExtraRes/UI/Predab/", "PromotionActivity")]
public sealed class HallLogicUI_PromotionActivity : BaseWnd
{
    [At("Close")] private readonly PushButton m_Close = null!;
    [At("ScrollView/Grid")] private readonly Grid m_Grid = null!;

    protected override void InitAndBindEvent()
    {
        m_Close.Clicked += ShutDown;
        // Comes before the lookup below, which can end the method: without a promotion entry the
        // title and content aren't set, but the grid still follows changes to the offers.
        Follow<OffersChanged>(RefreshGrid);
        var news = SiteNews.Instance.ActivityList.Find(static activity => activity.Type == WebActivityType.Promotion);
        if (news is null)
            return;
        m_BaseWndObject!.SetText("Title", news.Title);
        m_BaseWndObject!.SetText("Content", news.Content);
    }

    private void RefreshGrid() => m_Grid.Fill(Offers.All(ERechargeType.Promotion), ShowOffer);

    private static void ShowOffer(Node row, SRechargeInfo offer)
    {
        OfferRow.Show(row, offer);
        // With a limit of 3 and 2 bought today, 1 is left and the button works; after the third
        // purchase 0 is left, so the row shows the other text and its button is disabled.
        var purchasesLeft = offer.RechargeNumEachDay - Offers.BoughtToday(offer);
        var text = purchasesLeft > 0
            ? StringTable.Instance.GetString("MaxRechargeNumEachDay", purchasesLeft)
            : StringTable.Instance.GetString("NotRechargeToday");
        row.Need<PushButton>().IsEnabled = purchasesLeft > 0;
        row.SetText("Text", text);
    }
}
