/*
 * Checks the gifts that depend on the calendar: signing in, the growth fund, month cards, rewards
 * for time spent in the hall, and the pictures that announce activities. Each test opens a hall of
 * its own, moves its clock by hours or days and asks for the same gift again, mostly through a
 * small local function that returns the hall's answer. Offers are bought with Buy, which gets its
 * order number from Order and then reports the payment as the pay service would.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Tests;

/// <summary>
/// Tests the gifts that the hall gives each day. All tests begin at noon on the first day of a month.
/// </summary>
public sealed class DailyGiftsTests
{
    private const int MonthCard = 13;
    private const int BetterCard = 14;
    /// <summary>
    /// This and the two cards above are the numbers of offers, sent as rechargeID when ordering.
    /// </summary>
    private const int GrowthFund = 15;

    [Fact]
    public void Signing_in_counts_once_a_day_and_the_third_day_brings_a_chest()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        for (var day = 1; day <= 3; day++)
        {
            Assert.True(nemo.Player.Marks.HasFlag(RoleMessageType.RMT_Check));
            var gold = nemo.Player.Balances.Gold;
            var gift = nemo.Ask<LC_Cmd_CheckNowDay>(CMD_CL_CheckNowDay, new CL_Cmd_CheckNowDay());
            // MonthRewardID stays zero except on the third day, when the chest comes on top of the
            // daily gold.
            Assert.Equal((true, day == 3), (gift.Result, gift.MonthRewardID != 0));
            Assert.True(nemo.Player.Balances.Gold > gold);
            Assert.False(nemo.Player.Marks.HasFlag(RoleMessageType.RMT_Check));
            Assert.False(nemo.Ask<LC_Cmd_CheckNowDay>(CMD_CL_CheckNowDay, new CL_Cmd_CheckNowDay()).Result);

            hall.StepToNextDay();
            // The addition binds tighter than the shift, so this is one bit for each day signed,
            // starting at bit 1: 2 after the first day, 6 after the second and 14 after the third.
            // Bit 0 stays empty.
            Assert.Equal((1u << day + 1) - 2, nemo.Hear<LC_Cmd_ChangeRoleCheckData>().CheckData);
        }
    }

    [Fact]
    public void Only_a_missed_day_can_be_made_up_for_and_only_with_diamonds()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        for (var i = 0; i < 3; i++)
            hall.StepToNextDay();
        var price = hall.Hall.Config.m_CheckInfo.CheckOtherUser;
        // Leaves him with twice the price less one diamond: enough to make up for one day, but not
        // for two.
        hall.Do(() =>
            nemo.Player.Take(LocalHall.Goods.Diamonds, nemo.Player.Count(LocalHall.Goods.Diamonds) - price * 2 + 1)
        );
        // It is the fourth day and he has signed in on none. Day 0 doesn't exist, 4 is today, and
        // 5 and 255 aren't past days, so none of them can be made up for.
        foreach (var day in (byte[])[0, 4, 5, 255])
            Assert.False(MakeUpFor(day));
        Assert.True(MakeUpFor(3));
        Assert.False(MakeUpFor(3));
        Assert.False(MakeUpFor(2));
        // Only the one success was paid for: 2 * price - 1 less price. The refused tries cost
        // nothing.
        Assert.Equal(price - 1, nemo.Player.Count(LocalHall.Goods.Diamonds));

        bool MakeUpFor(byte day) =>
            nemo.Ask<LC_Cmd_CheckOtherDay>(CMD_CL_CheckOtherDay, new CL_Cmd_CheckOtherDay { Day = day }).Result;
    }

    [Theory, InlineData(true), InlineData(false)]
    public void A_month_ends_with_the_daily_update_whether_or_not_he_is_there(bool isThere)
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        // Two in the morning on the first day of the next month. The game's day ends at five, so it is still the last
        // day of the old month.
        hall.Host.Time.Step(TimeSpan.FromDays(30) + TimeSpan.FromHours(14));
        hall.Step(2);
        Assert.True(nemo.Ask<LC_Cmd_CheckNowDay>(CMD_CL_CheckNowDay, new CL_Cmd_CheckNowDay()).Result);
        // Day 31 has bit 31, so the sign-in at two in the morning still went to the old month.
        Assert.Equal(1u << 31, nemo.Player.Role.CheckData);

        if (!isThere)
            nemo.HangUp();
        // Moves from two to five o'clock, when the daily update clears the marks. If he is away,
        // this has to show once he has logged on again.
        hall.Host.Time.Step(TimeSpan.FromHours(3));
        hall.Step(2);
        if (!isThere)
            hall.LogOn();
        Assert.Equal(0u, nemo.Player.Role.CheckData);
    }

    [Fact]
    public void The_growth_fund_pays_each_day_its_own_reward_and_what_is_missed_is_lost()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        // The answers used here are 0 for paid, 1 without the fund, 2 when the fund is over and 3
        // when today's reward is already taken.
        Assert.Equal(1, Take());
        Buy(hall, nemo, GrowthFund);
        Assert.Equal((0, 3), (Take(), Take()));

        hall.StepToNextDay();
        hall.StepToNextDay();
        var gold = nemo.Player.Balances.Gold;
        Assert.Equal(0, Take());
        Assert.Equal(120_000u, nemo.Player.Balances.Gold - gold);
        // Bits 0 and 2 stand for the first and the third day. The skipped second day stays empty,
        // and the 120,000 above was the third day's reward alone. Unlike the sign-in marks, these
        // start at bit 0.
        Assert.Equal(0b101u, nemo.Ask<LC_Pkt_LoadFundData>(CMD_CL_LoadFundData, new CL_Pkt_LoadFundData()).dwFundData);

        hall.Host.Time.Step(TimeSpan.FromDays(8));
        hall.Step(1);
        Assert.Equal(2, Take());

        byte Take() => nemo.Ask<LC_Pkt_TakeFundReward>(CMD_CL_TakeFundReward, new CL_Pkt_TakeFundReward()).byResult;
    }

    [Fact]
    public void A_month_card_gives_once_a_day_until_it_ends()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        Assert.False(Take());
        Buy(hall, nemo, MonthCard);
        // Counted after the purchase, so the 40 diamonds below are just two daily gifts of 20.
        var diamonds = nemo.Player.Count(LocalHall.Goods.Diamonds);
        Assert.Equal((true, false), (Take(), Take()));
        hall.StepToNextDay();
        Assert.True(Take());
        Assert.Equal(diamonds + 40, nemo.Player.Count(LocalHall.Goods.Diamonds));

        // The machine's clock is ahead and then set back. The player can still take the gift of each day, and none
        // twice.
        var today = hall.Host.Time.GetUtcNow();
        hall.Host.Time.SetTimeOfDay(today.AddDays(20));
        Assert.True(Take());
        hall.Host.Time.SetTimeOfDay(today);
        Assert.False(Take());
        hall.StepToNextDay();
        Assert.True(Take());
        // Two steps to a next day and these 28 days make 30 since the purchase, and the card has
        // ended by then.
        hall.Host.Time.Step(TimeSpan.FromDays(28));
        Assert.False(Take());

        bool Take() =>
            nemo.Ask<LC_Cmd_GetMonthCardReward>(CMD_CL_GetMonthCardReward, new CL_Cmd_GetMonthCardReward()).Result;
    }

    [Fact]
    public void A_lesser_card_takes_no_better_ones_place_and_the_fund_is_for_newcomers()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        Buy(hall, nemo, BetterCard);
        // An empty number means that the offer isn't sold. The lesser card is refused while the
        // better one runs, and can be ordered after 31 days.
        Assert.Equal("", Order(hall, nemo, MonthCard));
        hall.Host.Time.Step(TimeSpan.FromDays(31));
        Assert.NotEqual("", Order(hall, nemo, MonthCard));
        Assert.Equal("", Order(hall, nemo, GrowthFund));
    }

    [Fact]
    public void Minutes_in_the_hall_are_rewarded_once_a_day()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        Assert.False(Take(1));
        hall.Step(5 * 60 + 1);
        // C# evaluates a tuple from left to right, so the second Take(1) really is a repeat. The
        // extra second above puts him just past five minutes.
        Assert.Equal((true, false, false, false), (Take(1), Take(1), Take(2), Take(0)));

        bool Take(byte id) =>
            nemo.Ask<LC_Cmd_GetOnlineReward>(CMD_CL_GetOnlineReward, new CL_Cmd_GetOnlineReward { ID = id }).Result;
    }

    [Theory, InlineData("English"), InlineData("ChineseSimplified")]
    public void Every_activity_and_notice_has_its_picture(string language)
    {
        using var hall = new TestHall();
        var activities = WebData.Parse(hall.Browse($"/api/notice/activity?lang={language}")!)["data"];
        // Sorted first, so the test fixes which types exist but not the order in which the hall
        // lists them.
        Assert.Equal(["1", "2", "3", "4", "6"], activities.Each(static activity => activity["Type"].Text).Order());
        var notices = WebData.Parse(hall.Browse($"/api/notice/notice?lang={language}")!)["data"];
        var pictures = activities
            .Each(static activity => activity["Image"].Text)
            .Concat(notices.Each(static notice => notice["Content"].Text));
        // The pictures are given as paths with a leading slash, while Publish takes them without
        // it and returns null for a file that it doesn't have.
        foreach (var picture in pictures)
            Assert.NotNull(hall.Hall.Publish(picture.TrimStart('/')));
    }

    private static void Buy(TestHall hall, HallGuest by, int offer)
    {
        // Order runs first, while this address is put together. The payment has to be reported
        // before the client's OrderPaid, which makes the hall deliver. The receipt depends only on
        // the offer: r13 for offer 13.
        hall.Browse($"/api/googlepay/notify?userID={by.Player.ID}&orderID={Order(hall, by, offer)}&receipt=r{offer}");
        by.Send(CL_Cmd_OrderPaid, new CL_Pkt_OrderPaid());
        by.Hear<LC_Pkt_OrderPaid>();
    }

    /// <summary>
    /// Orders an offer and returns the order's number; empty if the hall doesn't sell it to this player.
    /// </summary>
    private static string Order(TestHall hall, HallGuest by, int offer)
    {
        // The hash covers player, offer, pay channel and the configured key, joined without
        // separators: for player 7 and offer 13, the text begins with 713googlepay. The parts and
        // their order have to match what the hall hashes, or it won't accept the order.
        var token = Utility.GetMd5($"{by.Player.ID}{offer}googlepay{hall.Hall.Config.m_FishUrl.getCodeMd5}");
        return WebData
            .Parse(
                hall.Browse(
                    $"/api/googlepay/createorder?userID={by.Player.ID}&rechargeID={offer}&payChannelCode=googlepay&token={token}"
                )!
            )["orderID"]
            .Text;
    }
}
