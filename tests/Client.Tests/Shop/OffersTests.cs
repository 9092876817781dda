/*
 * Checks which items the client offers and which purchases it refuses by itself. The tests write
 * offers and purchase statistics straight into the role's shop manager, or feed it a list as the
 * site would send it. They then look at Offers, at the activity window or at the tip that the
 * player sees.
 */
using System.Text;
using Dorvane.Client.Config;
using Dorvane.Client.Lobby.Activities;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.Client.Tests.Player;
using Dorvane.Engine.Hosting;

namespace Dorvane.Client.Tests.Shop;

/// <summary>Which items are for sale, and how many of each the player may still buy.</summary>
public sealed class OffersTests : IDisposable
{
    private readonly TestRole m_Player = new();

    private static RoleShop Shop => PlayerRole.Instance.ShopManager;

    public void Dispose() => m_Player.Dispose();

    /// <summary>
    /// A limit of 0 means no limit, as 99 purchases in the first case show. A total limit holds
    /// however long ago the last purchase was. The daily limit ends 24 hours after it: with 2 of 2
    /// bought, the item is gone after 23.5 hours and back after 24.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 99, 99, 1, true)]
    [InlineData(5, 0, 5, 1, 2000, false)]
    [InlineData(0, 2, 9, 2, 23.5, false)]
    [InlineData(0, 2, 9, 2, 24, true)]
    [InlineData(0, 2, 9, 1, 1, true)]
    public void An_offer_goes_at_its_total_or_its_daily_limit(
        int total,
        int daily,
        int bought,
        int boughtLastDay,
        double hoursAgo,
        bool isThere
    )
    {
        Shop.RechargeInfoList[1] = new(1, ERechargeType.Gold, "", "", "", 600, 60_000, 0, 0, total, daily);
        // Without statistics the item is on offer, so what follows is the effect of the limits
        // alone.
        Assert.Single(Offers.Of(ERechargeType.Gold));
        Shop.RechargeStatisticsList[1] = new(
            1,
            bought,
            boughtLastDay,
            SystemTime.Instance.GetSystemDateTime.AddHours(-hoursAgo)
        );
        Assert.Equal(isThere, Offers.Of(ERechargeType.Gold).Count == 1);
        Assert.Empty(Offers.Of(ERechargeType.Diamond));
    }

    [Fact]
    public void A_pack_that_is_sold_once_leaves_the_list_of_activities_when_it_is_bought()
    {
        Shop.RechargeInfoList[21] = new(21, ERechargeType.ActivityGift, "", "", "", 600, 0, 0, 0, 1, 0);
        SiteNews.Instance.ActivityList =
        [
            .. new[] { WebActivityType.MonthCard, WebActivityType.Gift }.Select(static type => new SActivityInfo(
                DateTime.MinValue, DateTime.MaxValue, $"{type}", "", "", false, 0, type
            )),
        ];
        new HallLoginUI_Activity().OpenUI(OpenUIStyle.None);
        Assert.Contains("Gift", m_Player.Client.Player.Texts("ActivityWnd"));
        Shop.RechargeStatisticsList[21] = new(21, 1, 1, SystemTime.Instance.GetSystemDateTime);
        // The open window learns of the purchase through this news and drops the pack, whose total
        // limit is 1. The month card stays in the list.
        News.Instance.Tell(new OffersChanged());
        Assert.DoesNotContain("Gift", m_Player.Client.Player.Texts("ActivityWnd"));
    }

    [Fact]
    public void A_list_that_is_refused_or_partly_broken_leaves_what_can_be_sold()
    {
        const string entry =
            """{"ID":"7","RechargeType":1,"Price":"650","Number":1,"NumberExtra":0,"AddRewardID":0,"RechargeNum":0,"RechargeNumEachDay":0}""";
        // The entry with only an ID is skipped, and the complete one is kept although some of its
        // numbers are strings. The refused list must then leave the loaded one alone. The price is
        // in cents: 650 becomes $6.5.
        Assert.True(Load($$"""{"ret":"success","data":[{"ID":8},{{entry}}]}"""));
        Assert.False(Load("""{"ret":"fail","msg":"x","data":[]}"""));
        Assert.Equal("$6.5", Assert.Single(Shop.RechargeInfoList.Values).PriceString);
        Assert.Equal("The offers could not be loaded.", m_Player.Tip);
    }

    [Fact]
    public void The_first_reason_against_a_purchase_is_told_and_nothing_is_sent()
    {
        // Each row breaks one rule more than the client can accept, with 20,000 medals and a
        // currency of 50 to pay with. In the fourth row the sum is chosen for overflow:
        // 429,496,730 * 10 is 4,294,967,300, which would wrap round to 4 in 32 bits and seem
        // affordable.
        m_Player.Me.SetRoleInfo(new() { dwMedalNum = 20_000, dwCurrencyNum = 50 });
        (byte, byte, uint, string)[] refusals =
        [
            (9, 1, 1, "There is no such shop."),
            (1, 99, 1, "This shop does not sell that."),
            (1, 6, 2, "You can't pay that yet. Red-packet fish help."),
            (1, 1, 429_496_730, "You can't pay that yet. Red-packet fish help."),
            (4, 17, 2, "One at a time, please."),
            (4, 17, 1, "Please tell us first where to send it."),
        ];
        foreach (var (shop, item, sum, reason) in refusals)
        {
            Assert.False(Shop.ShopItem(shop, item, sum));
            Assert.Equal(reason, m_Player.Tip);
        }
        // The last refusal made the client request the player's address from the hall.
        m_Player.Sent<CL_Cmd_LoadUserEntity>();
        // After the refusals, an affordable purchase must still go through.
        Assert.True(Shop.ShopItem(1, 1, 5));
        m_Player.Sent<CL_Cmd_ShopItem>();
    }

    private static bool Load(string list) =>
        Shop.LoadRrechargeList(new WebAnswer(new WebReply(Encoding.UTF8.GetBytes(list))));
}
