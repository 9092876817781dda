/*
 * Sends purchases to a test hall as a logged-on guest and checks both the hall's reply and what
 * the guest owns afterwards. Each test starts a hall of its own and buys through Buy; where the
 * starting means don't suffice, it first gives the guest medals, gold or a VIP level. Limits that
 * depend on time are tested by moving the hall on by seconds or whole days between purchases, so
 * the order of the steps matters.
 */
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using Dorvane.LocalHall;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.EShopResult;

namespace Dorvane.Client.Tests;

/// <summary>Tests the game's shops. The hall checks each purchase itself, in case a client doesn't.</summary>
public sealed class ShopsTests
{
    [Theory]
    [InlineData(9, 1, 1, ShopResult_ShopNotExists)]
    [InlineData(1, 99, 1, ShopResult_ItemNotExists)]
    [InlineData(1, 1, 0, ShopResult_Unknown)]
    [InlineData(1, 31, 1, ShopResult_VipLevelNotReached)]
    [InlineData(1, 6, 2, ShopResult_ItemNotPile)]
    [InlineData(1, 1, 11, ShopResult_CannotAfford)]
    // 10 diamonds each: if the price overflowed 32 bits, all of them would cost 4.
    [InlineData(1, 1, 429_496_730, ShopResult_CannotAfford)]
    [InlineData(1, 1, 10, ShopResult_OK)]
    public void The_hall_checks_a_purchase_itself(byte shop, byte item, uint sum, EShopResult result)
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        Assert.Equal((byte)result, Buy(nemo, shop, item, sum).Result);
        // A new guest owns 100 diamonds. At 10 each, 10 items use up all of them and 11 would need
        // 110. A refusal must leave the 100 untouched.
        Assert.Equal(result == ShopResult_OK ? 0u : 100u, nemo.Player.Role.dwCurrencyNum);
        hall.Do(() => Assert.Equal(result == ShopResult_OK ? 10u : 0u, nemo.Player.Count(901)));
    }

    [Fact]
    public void Prizes_are_counted_a_day_and_told_to_everybody()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        hall.Do(() => nemo.Player.Give(Goods.Medals, 10_000));
        for (var i = 1; i <= 3; i++)
        {
            Assert.Equal(0, Buy(nemo, 3, 13, 1).Result);
            Assert.Equal(12, nemo.Hear<LC_Pkt_ShopEntityCard>().szCardID.Length);
            Assert.Equal(i, nemo.Hear<LC_Cmd_ChangeRoleCashSum>().CashSum);
        }
        // Three prizes at 1,000 medals each leave 7,000 of 10,000. A fourth could be paid for, so
        // only the day's limit stops it, and the refusal must cost nothing.
        Assert.Equal((byte)ShopResult_OverUseMedalSum, Buy(nemo, 3, 13, 1).Result);
        Assert.Equal(7_000u, nemo.Player.Role.dwMedalNum);
        Assert.Contains("\"13\":17", hall.Browse("/api/normal/shopnum", nemo));
        Assert.Contains("\"Medal\":1000,\"ItemName\":\"10元购物卡\"", hall.Browse("/api/normal/shoplog"));

        // Drops the counts 1 to 3 heard so far, so that the next one can only come from the change
        // of day.
        nemo.Heard.Clear();
        hall.StepToNextDay();
        Assert.Equal((0, 3u), (nemo.Hear<LC_Cmd_ChangeRoleCashSum>().CashSum, nemo.Player.Role.TotalCashSum));
        Assert.Equal(0, Buy(nemo, 3, 13, 1).Result);
    }

    [Fact]
    public void A_month_card_begins_when_it_is_bought_and_no_second_one_is_paid_for_meanwhile()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        hall.Do(() => nemo.Player.Give(Goods.Medals, 10_000));
        Assert.Equal(0, Buy(nemo, 3, 18, 1).Result);
        Assert.Equal(2, nemo.Hear<LC_Cmd_ChangeRoleMonthCardInfo>().MonthCardID);
        // The first card took 3,000 medals, so the remaining 7,000 would pay for another. It is
        // refused because the first still runs.
        Assert.NotEqual(0, Buy(nemo, 3, 18, 1).Result);
        Assert.Equal(7_000u, nemo.Player.Role.dwMedalNum);
        for (var day = 0; day < 31; day++)
            hall.StepToNextDay();
        Assert.Equal(0, Buy(nemo, 3, 18, 1).Result);
    }

    [Fact]
    public void Only_prizes_use_up_the_days_prizes()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        hall.Do(() =>
        {
            nemo.Player.Role.VipLevel = 2;
            nemo.Player.Give(Goods.Gold, 10_000_000);
            nemo.Player.Give(Goods.Medals, 100_000);
        });
        // A tuple is evaluated from left to right, so CashSum is read after the purchase.
        Assert.Equal((0, 0), (Buy(nemo, 1, 31, 3).Result, nemo.Player.Role.CashSum));
        // 100,000 medals would pay for 100 prizes, so the day's limit is reached before the money
        // runs out. The range also ends the loop with a failure if the count stays at 0 or reaches
        // 20.
        while (Buy(nemo, 3, 13, 1).Result != (byte)ShopResult_OverUseMedalSum)
            Assert.InRange(nemo.Player.Role.CashSum, 1, 19);
        Assert.Equal(0, Buy(nemo, 1, 31, 1).Result);
    }

    [Fact]
    public void A_cannon_is_there_as_long_as_it_was_bought_for()
    {
        using var hall = new TestHall();
        var nemo = hall.LogOn();
        Assert.Equal(0, Buy(nemo, 2, 12, 1).Result);
        hall.Step(1.1f);
        // The cannons are a bit mask: bit 1 is set before and after, bit 3 only while the bought
        // cannon lasts.
        Assert.Equal(0b1010u, nemo.Hear<LC_Cmd_LauncherData>().LauncherData);
        for (var day = 0; day < 8; day++)
            hall.StepToNextDay();
        hall.Step(11);
        Assert.Equal(0b10u, nemo.Hear<LC_Cmd_LauncherData>().LauncherData);
    }

    private static LC_Cmd_ShopItemResult Buy(HallGuest by, byte shop, byte item, uint sum) =>
        by.Ask<LC_Cmd_ShopItemResult>(CMD_CL_ShopItem, new CL_Cmd_ShopItem
        {
            ShopID = shop,
            ShopItemIndex = item,
            ItemSum = sum,
        });
}
