/*
 * Registers shop samples: windows that sell, confirmations of a purchase, the pay window and the
 * cashier, besides two views of rewards. The samples that sell run Offer first, because it loads a
 * recharge list into the player's ShopManager; the two reward views do without it. Offer gets that
 * list by putting a question straight to a local hall, and then feeds the answer to the client as
 * a web reply.
 */
using System.Net;
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Client.Shop;
using Dorvane.Engine.Hosting;
using Dorvane.LocalHall.Web;

namespace Dorvane.Desktop.Tests.Samples;

internal sealed class Shop : Sample
{
    public Shop()
    {
        Prepare<PayLogicUI>(_ => Offer());
        Prepare<GiftPackWnd>(_ => Offer());
        Prepare<VIPLogicUI>(_ => Offer());
        Fill<ActivityRewardWnd>(window => window.ShowRewardWnd([1351, 1331]));
        Scene("RewardPreview", () => GlobalHallUIMgr.Instance.PreviewRewardWnd(145));
        Scene("BuyCards", () =>
        {
            Offer();
            GlobalHallUIMgr.Instance.ShowConfirmBuyWnd(1, 1, 3, true);
        });
        Scene("BuyMultiple", () =>
        {
            Offer();
            GlobalHallUIMgr.Instance.ShowConfirmBuyWnd(27, 1, 1, false);
        });
        Scene("BuyPrize", () =>
        {
            Offer();
            GlobalHallUIMgr.Instance.ShowConfirmBuyWnd(23, 4, 1, false);
        });
        Scene("ShopDiamonds", () =>
        {
            Offer();
            GlobalHallUIMgr.Instance.ShowPayWnd(PayType.Diamond);
        });
        Scene("ShopGold", () =>
        {
            Offer();
            GlobalHallUIMgr.Instance.ShowPayWnd(PayType.Gold);
        });
        Scene("ShopCashier", () =>
        {
            Offer();
            // Index 3 is the fourth gold offer, so there must be at least four of them.
            var offer = Offers.Of(ERechargeType.Gold)[3];
            new Cashier().Buy(new("", offer.Name, offer.Icon, offer.PriceString, Offers.Say(offer)));
        });
    }

    /// <summary>
    /// Fills the shop with what the local hall sells, for a player who is on his way to the next VIP level.
    /// </summary>
    internal static void Offer()
    {
        Play();
        PlayerRole.Instance.RoleMe.SetTotalRechargeSum(128_600);
        using var hall = LocalHall.Hall.Still(RunningClient.Current.Host);
        // The question carries the client's current language, so the sample follows the language
        // that the client was started with.
        var language = StringTable.Instance.GetLanguage();
        var values = new Dictionary<string, string> { ["lang"] = language };
        var question = new Question("/api/recharge/getlist", values, IPAddress.Loopback);
        string? list = null;
        // The answer leaves the delegate through the captured variable. It has to be set by the
        // time Pass returns, since GetBytes throws on null.
        hall.Do(() => list = hall.Answer(question));
        hall.Pass();
        PlayerRole.Instance.ShopManager.LoadRrechargeList(new(new WebReply(System.Text.Encoding.UTF8.GetBytes(list!))));
    }
}
