/*
 * Plays a purchase through from both ends and checks that goods are delivered once and limits are
 * kept. Order signs a request with Sign and gets an order number, Notify reports the payment with
 * a receipt, and the client then sends CL_Cmd_OrderPaid to hear of its goods. The steps depend on
 * each other in this order, since a notification needs an order number and the client's message
 * alone credits nothing. Tests leave out, repeat or mix up steps, or let time pass between them,
 * and compare replies, received commands and the account.
 */
using System.Text.RegularExpressions;
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.LocalHall;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests;

/// <summary>Tests the hall's side of a purchase: a payment is credited once, however often it is reported.</summary>
public sealed class PaymentsTests
{
    /// <summary>
    /// These are IDs from the hall's list of offers. The tests rely on Gold being sold repeatedly
    /// and on FirstPack being sold once to a player.
    /// </summary>
    private const int Gold = 8;
    private const int FirstPack = 20;
    private const int MonthCard = 13;

    [Fact]
    public void A_paid_order_is_credited_once_however_often_anybody_tells_of_it()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        var order = Order(hall, nemo, Gold);
        // The client says that it has paid before any payment was reported, and nothing may come
        // of it.
        nemo.Send(CL_Cmd_OrderPaid, new CL_Pkt_OrderPaid());
        Assert.Empty(nemo.Heard);

        // Repeated reports of the same payment still answer with success, though only the first
        // one credits anything. The receipt holds characters with a meaning in a query, and must
        // be recognised each time.
        for (var i = 0; i < 3; i++)
            Assert.Contains("success", Notify(hall, nemo, order, "a+b/c="));
        for (var i = 0; i < 2; i++)
            nemo.Send(CL_Cmd_OrderPaid, new CL_Pkt_OrderPaid());
        // Assert.Single proves the single credit, after three notifications and two messages from
        // the client.
        Assert.Equal(190_000, Assert.Single(nemo.Heard.OfType<LC_Cmd_ChangeRoleGlobe>()).dwGlobeNum);
        Assert.Equal(1800u, nemo.Hear<LC_Cmd_ChangeRoleTotalRecharge>().Sum);
        Assert.Equal(1, nemo.Hear<LC_Cmd_ChangeRoleVipLevel>().VipLevel);
        Assert.Equal((uint)Gold, nemo.Hear<LC_Pkt_OrderPaid>().dwRechargeID);

        // A payment can't be used for a second order.
        Assert.Contains("fail", Notify(hall, nemo, Order(hall, nemo, Gold), "a+b/c="));
        // Here the order is nemo's but the user ID is another player's, so even a fresh receipt is
        // refused.
        Assert.Contains("fail", Notify(hall, hall.LogOn("ned_land"), order, "another"));
    }

    [Fact]
    public void Who_was_gone_when_his_order_was_paid_finds_his_goods_at_the_next_log_on()
    {
        using var folder = new Engine.Headless.HeadlessDevice();
        var book = Path.Combine(folder.DataFolder, "book.db");
        // The first hall is disposed before the second one opens the same book, so what the second
        // knows of the order has come from that file.
        using (var hall = new TestHall(book: book))
        {
            var nemo = hall.LogOn();
            var order = Order(hall, nemo, MonthCard);
            nemo.HangUp();
            Notify(hall, nemo, order, "receipt");
        }
        using var next = new TestHall(book: book);
        // The first log on brings the news of the order, the second doesn't, and the balance is
        // the same both times.
        for (var i = 0; i < 2; i++)
        {
            var nemo = next.LogOn();
            next.Step(0.1f);
            Assert.Equal(i == 0 ? 1 : 0, nemo.Heard.OfType<LC_Pkt_OrderPaid>().Count());
            Assert.Equal((2, 160u), (nemo.Player.Role.MonthCardID, nemo.Player.Role.dwCurrencyNum));
            // A month card runs for 30 days, or 2,592,000 seconds; 5 seconds of tolerance cover
            // the time since it started.
            Assert.Equal(30 * 24 * 3600, nemo.Player.Role.MonthCardEndTime - next.Hall.Now, 5.0);
        }
    }

    [Fact]
    public void Who_pays_at_a_fish_table_while_his_link_is_away_has_his_goods_and_his_cannons_when_he_is_back()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        nemo.Send(CMD_CL_JoinTable, new CL_Cmd_JoinTable());
        hall.Step(1);
        var order = Order(hall, nemo, Gold);
        nemo.HangUp();
        // The rank changes while no link is there to be told, so the cannons have to be sent after
        // the return.
        hall.Do(() => nemo.Player.Role.VipLevel = 5);
        Notify(hall, nemo, order, "receipt");
        hall.Step(3);
        nemo = nemo.Return();
        nemo.Hear<LC_Cmd_AccountLogonToScreen>();
        hall.Step(2);
        Assert.Equal((uint)Gold, nemo.Hear<LC_Pkt_OrderPaid>().dwRechargeID);
        // Several such commands may arrive; the last one is what the client is left with, so that
        // one must match the account.
        Assert.Equal(nemo.Player.Account.Cannons, nemo.Heard.OfType<LC_Cmd_LauncherData>().Last().LauncherData);
    }

    [Fact]
    public void What_was_paid_counts_once_towards_the_activity_for_it_and_his_client_hears_so()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        hall.Step(2);
        Notify(hall, nemo, Order(hall, nemo, Gold), "receipt");
        nemo.Send(CL_Cmd_OrderPaid, new CL_Pkt_OrderPaid());
        hall.Step(2);
        var activities = nemo.Ask<LC_Cmd_GetRoleActionInfo>(CMD_CL_GetRoleActionInfo, new CL_Cmd_GetRoleActionInfo());
        Assert.Equal(18u, Assert.Single(activities.Array!, IsSpending).ActionValue);

        Notify(hall, nemo, Order(hall, nemo, Gold), "another");
        nemo.Send(CL_Cmd_OrderPaid, new CL_Pkt_OrderPaid());
        hall.Step(2);
        // Ask emptied Heard after the first payment, so this news belongs to the second: 18 + 18 =
        // 36.
        var told = nemo.Hear<LC_Cmd_GetOnceActionInfo>().ActionInfo;
        Assert.Equal((true, 36u), (IsSpending(told), told.ActionValue));

        static bool IsSpending(tagRoleActionInfo activity) => activity.ActionID == 2;
    }

    [Fact]
    public void Every_offer_brings_something()
    {
        using var hall = new TestHall();
        var offers = WebData.Parse(hall.Browse("/api/recharge/getlist?lang=English")!)["data"].Each(SRechargeInfo.Read);
        // Both sides are in ascending order, so this fails if any type of recharge has no offer.
        Assert.Equal(
            Enum.GetValues<ERechargeType>(),
            offers.Select(static offer => offer.RechargeType).Distinct().Order()
        );
        foreach (var offer in offers)
        {
            // Each offer gets its own buyer, so that one purchase can't use up a limit or the
            // first charge of another.
            var buyer = hall.LogOn("buyer" + offer.RechargeID);
            Notify(hall, buyer, Order(hall, buyer, offer.RechargeID), $"receipt{offer.RechargeID}");
            buyer.Send(CL_Cmd_OrderPaid, new CL_Pkt_OrderPaid());
            buyer.Hear<LC_Pkt_OrderPaid>();
            Assert.Contains(buyer.Heard, static cmd =>
                cmd is LC_Cmd_ChangeRoleGlobe or LC_Cmd_ChangeRoleCurrency or LC_Pkt_LoadFundData
            );
            Assert.True(buyer.Player.Role.dwFirstCharge != 0);
        }
    }

    [Fact]
    public void Only_the_game_can_order_and_only_what_the_player_may_still_buy()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        Assert.Equal("", Order(hall, nemo, FirstPack, token: "guessed"));
        // The token is valid this time; the order fails because there is no such offer.
        Assert.Equal("", Order(hall, nemo, 999));
        Notify(hall, nemo, Order(hall, nemo, FirstPack), "receipt");
        nemo.Send(CL_Cmd_OrderPaid, new CL_Pkt_OrderPaid());
        Assert.Equal("", Order(hall, nemo, FirstPack));
        Assert.Contains(
            $"\"RechargeID\":{FirstPack},\"RechargeNum\":1,\"RechargeNumLastDay\":1",
            hall.Browse("/api/recharge/getstatistics", nemo)
        );
    }

    [Fact]
    public void What_is_sold_once_is_paid_once_however_many_orders_are_open_and_a_receipt_is_good_once_in_the_hall()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        var ned = hall.LogOn("ned_land");
        // All three orders are accepted while none is paid, so the limit has to be enforced again
        // on payment.
        string[] orders = [.. Enumerable.Range(0, 3).Select(_ => Order(hall, nemo, FirstPack))];
        Assert.DoesNotContain("", orders);
        Assert.Equal(
            [true, false, false],
            orders.Select((order, i) => Notify(hall, nemo, order, $"receipt{i}").Contains("success"))
        );
        nemo.Send(CL_Cmd_OrderPaid, new CL_Pkt_OrderPaid());
        Assert.Single(nemo.Heard.OfType<LC_Pkt_OrderPaid>());

        var same = Order(hall, ned, Gold);
        Assert.Contains("fail", Notify(hall, ned, same, "receipt0"));
        // The refusal has left the order open, and a receipt that nobody has used completes it.
        Assert.Contains("success", Notify(hall, ned, same, "his own"));
    }

    [Fact]
    public void What_was_ordered_in_time_is_delivered_and_nobody_buys_what_he_has_no_room_for()
    {
        const int fund = 15;
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        // Both orders are placed while they are still allowed; afterwards the fund's time runs out
        // and the purse is filled.
        var late = Order(hall, nemo, fund);
        var gold = Order(hall, nemo, Gold);
        hall.Host.Time.Step(TimeSpan.FromDays(30));
        hall.Do(() => nemo.Player.Give(Goods.Gold, uint.MaxValue));
        Assert.Equal(("", ""), (Order(hall, nemo, fund), Order(hall, nemo, Gold)));
        // New orders are refused by now, but those placed earlier must still be honoured.
        Assert.Contains("success", Notify(hall, nemo, late, "late"));
        Assert.Contains("success", Notify(hall, nemo, gold, "full"));
        nemo.Send(CL_Cmd_OrderPaid, new CL_Pkt_OrderPaid());
        Assert.NotEqual(0, nemo.Heard.OfType<LC_Pkt_LoadFundData>().Last().tmFundTime);

        var shop = hall
            .Hall.Config.m_ShopInfo.ShopMap.SelectMany(static shop =>
                shop.Value.ShopItemMap.Values.Select(good => (shop.Key, Good: good))
            )
            .First(static one => one.Good is { ShopType: ShopItemType.SIT_Normal, ItemInfo.ItemID: Goods.Gold });
        hall.Do(() => nemo.Player.Give(Goods.Diamonds, 1000));
        // Counted before the purchase, because a refusal for lack of room must not cost any
        // diamonds.
        var diamonds = nemo.Player.Count(Goods.Diamonds);
        var purchase = new CL_Cmd_ShopItem { ShopID = shop.Key, ShopItemIndex = shop.Good.ItemInde, ItemSum = 1 };
        var answer = nemo.Ask<LC_Cmd_ShopItemResult>(CMD_CL_ShopItem, purchase);
        Assert.Equal((byte)EShopResult.ShopResult_OverMaxShopNum, answer.Result);
        Assert.Equal(diamonds, nemo.Player.Count(Goods.Diamonds));
    }

    [Fact]
    public void A_month_card_from_the_bag_waits_until_the_one_that_runs_is_over()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        hall.Step(0.1f);
        var card = hall
            .Hall.Config.m_ItemInfo.m_ItemMap.Values.First(static item => item.ItemTypeID == EItemType.IT_MonthCard)
            .ItemID;
        hall.Do(() => nemo.Player.Give(card, 4));
        var stack = nemo.Hear<LC_Cmd_AddUserItem>().ItemInfo.ItemOnlyID;
        // Using two cards at once is refused, one starts, and another is refused while that one
        // runs. This leaves 3 of the 4.
        Assert.Equal([false, true, false], new uint[] { 2, 1, 1 }.Select(Use));
        // 31 days outlast the card's 30, so the next can be used, which leaves 2 for the loop.
        hall.Host.Time.Step(TimeSpan.FromDays(31));
        Assert.True(Use(1));
        Assert.Equal(2u, nemo.Player.Count(card));

        // The client can't use month cards from the bag. So the hall starts the next one itself, when the player logs
        // on after the last one has ended.
        for (var left = 2u; left > 0; left--)
        {
            // With 2 left, a log on while a card runs keeps 2, and one after it has ended leaves
            // 1. The second round goes from 1 to 0.
            nemo.HangUp();
            nemo = hall.LogOn();
            hall.Step(0.1f);
            Assert.Equal(left, nemo.Player.Count(card));
            nemo.HangUp();
            hall.Host.Time.Step(TimeSpan.FromDays(31));
            nemo = hall.LogOn();
            hall.Step(0.1f);
            Assert.Equal(left - 1, nemo.Player.Count(card));
            Assert.True(nemo.Hear<LC_Cmd_ChangeRoleMonthCardInfo>().MonthCardEndTime > hall.Hall.Now);
        }

        bool Use(uint sum) =>
            nemo.Ask<LC_Cmd_OnUseItem>(CMD_CL_OnUseItem, new CL_Cmd_OnUseItem
            {
                ItemOnlyID = stack,
                ItemID = card,
                ItemSum = sum,
            }).Result;
    }

    /// <summary>
    /// The steps range from an hour to just 0.36 seconds short of a day, so purchases fall at many
    /// distances from each other and from midnight.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    [InlineData(11)]
    [InlineData(23.9999)]
    public void What_a_client_shows_as_for_sale_is_sold_and_nothing_else_around_the_clock(double hours)
    {
        const int twiceADay = 17;
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        var offer = WebData
            .Parse(hall.Browse("/api/recharge/getlist")!)["data"]
            .Each(SRechargeInfo.Read)
            .Single(static offer => offer.RechargeID == twiceADay);
        var bought = new List<DateTime>();
        for (var i = 0; i < 60; i++)
        {
            hall.Host.Time.Step(TimeSpan.FromHours(hours));
            var now = hall.Hall.LocalTime;
            var known = WebData
                .Parse(hall.Browse("/api/recharge/getstatistics", nemo)!)["data"]
                .Each(SRechargeStatistics.Read)
                .SingleOrDefault();
            var order = Order(hall, nemo, twiceADay);
            // The client's own rule, fed with the hall's statistics, must agree with the hall's
            // answer at every step, whether it sells or refuses.
            Assert.Equal(!offer.IsOverForToday(known, now), order.Length > 0);
            if (order.Length == 0)
                continue;
            Notify(hall, nemo, order, $"receipt{i}");
            nemo.Send(CL_Cmd_OrderPaid, new CL_Pkt_OrderPaid());
            bought.Add(now);
            // The count includes the purchase just made. With steps of 11 hours, purchases at 0
            // and 11 hours rule out one at 22.
            Assert.InRange(bought.Count(moment => now - moment < TimeSpan.FromHours(23.99)), 1, 2);
        }
        // More than two purchases show that the offer comes back after its limit was reached.
        Assert.True(bought.Count > 2);
    }

    [Fact]
    public void A_page_in_the_browser_takes_play_money_too()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        var page = hall.Browse(
            $"/api/normal/createorder?rechargeID={Gold}&payChannelCode=googlepay&token={Sign(hall, nemo, Gold)}",
            nemo
        )!;
        // Following the first link on the page takes the place of Notify here.
        hall.Browse(Regex.Match(page, "href=\"([^\"]+)").Groups[1].Value);
        nemo.Send(CL_Cmd_OrderPaid, new CL_Pkt_OrderPaid());
        nemo.Hear<LC_Pkt_OrderPaid>();
    }

    /// <summary>
    /// The token is an MD5 of the player's ID, the offer, the channel and a code from the
    /// configuration, joined in this order. A token signed for one offer or player doesn't fit
    /// another.
    /// </summary>
    private static string Sign(TestHall hall, HallGuest by, int offer) =>
        Utility.GetMd5($"{by.Player.ID}{offer}googlepay{hall.Hall.Config.m_FishUrl.getCodeMd5}");

    /// <summary>Orders an offer and returns the order's number; empty if the hall refuses.</summary>
    private static string Order(TestHall hall, HallGuest by, int offer, string? token = null) =>
        WebData
            .Parse(
                hall.Browse(
                    $"/api/googlepay/createorder?userID={by.Player.ID}&rechargeID={offer}&payChannelCode=googlepay&token={token ?? Sign(hall, by, offer)}"
                )!
            )["orderID"]
            .Text;

    /// <summary>
    /// Only the ID of the guest is used, so this works after he has hung up. The receipt goes into
    /// the query as it is, without escaping.
    /// </summary>
    private static string Notify(TestHall hall, HallGuest by, string order, string receipt) =>
        hall.Browse($"/api/googlepay/notify?userID={by.Player.ID}&orderID={order}&receipt={receipt}")!;
}
