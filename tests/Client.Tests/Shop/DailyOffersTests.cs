/*
 * Checks how the days of a growth fund are counted and when a month card may be bought over one
 * the player owns. The fund cases need only dates and build the fund directly. The card cases run
 * in a headless client, where the constructor replaces the recharge window with a list, so a
 * purchase shows up as an item number and goes no further.
 */
using Dorvane.Client.Config;
using Dorvane.Client.Player;
using Dorvane.Client.Shop.MonthCards;
using Dorvane.Client.Tests.Player;

namespace Dorvane.Client.Tests.Shop;

/// <summary>The windows for month cards and the growth fund. The game's day begins at five in the morning.</summary>
public sealed class DailyOffersTests : IDisposable
{
    private readonly TestRole m_Player = new();
    private readonly List<int> m_Bought = [];

    public DailyOffersTests() => GlobalHallUIMgr.Instance.ShowRechargeWnd = m_Bought.Add;

    public void Dispose() => m_Player.Dispose();

    /// <summary>
    /// The third case crosses the end of a month, where subtracting days of the month would give 2
    /// - 31 instead of 2. A fund bought at noon still runs at noon ten days later and is over a
    /// minute after that.
    /// </summary>
    [Theory]
    [InlineData("2024-05-10 12:00", "2024-05-11 04:59", 0, false)]
    [InlineData("2024-05-10 12:00", "2024-05-11 05:00", 1, false)]
    [InlineData("2024-01-31 12:00", "2024-02-02 06:00", 2, false)]
    // Bought before the daily update: the first day has already begun, and the last one still lasts until the next
    // update.
    [InlineData("2024-05-10 03:00", "2024-05-10 04:00", 0, false)]
    [InlineData("2024-05-10 03:00", "2024-05-20 04:59", 9, false)]
    [InlineData("2024-05-10 03:00", "2024-05-20 05:00", 10, true)]
    [InlineData("2024-05-10 12:00", "2024-05-20 12:00", 10, false)]
    [InlineData("2024-05-10 12:00", "2024-05-20 12:01", 10, true)]
    public void The_days_of_a_fund_begin_with_the_daily_update(string bought, string now, int day, bool isOver)
    {
        var fund = new GrowthFund(0, DateTime.Parse(bought, null), GameDay.At(DateTime.Parse(now, null)));
        Assert.Equal((day, isOver), (fund.Day, fund.IsOver));
    }

    [Theory]
    [InlineData(6, 5, "PlatinumItem", 0, "SystemTips_Dlg", "Your Palace month card still runs")]
    [InlineData(2, 5, "DianmondItem", 0, "Inner_MessageWind/Box", "takes the place of your Conch month card")]
    [InlineData(6, -5, "PlatinumItem", 13, "MonthCardWnd", "Buy")]
    public void Only_a_card_that_runs_stands_before_a_lesser_one_and_is_asked_about_before_a_better_one(
        byte owned,
        int days,
        string pressed,
        int bought,
        string where,
        string said
    )
    {
        // The numbers 13 and 14 tell the two cards apart in m_Bought.
        foreach (var (id, type) in new[] { (13, ERechargeType.MonthCard), (14, ERechargeType.MonthCard2) })
            PlayerRole.Instance.ShopManager.RechargeInfoList[id] = new(id, type, "", "", "", 3000, 60, 0, 0, 0, 0);
        m_Player.Me.SetMonthCardID(owned);
        m_Player.Me.SetMonthCardEndTime(
            SystemTime.Instance.GetTimeTotalSecond(SystemTime.Instance.GetSystemDateTime.AddDays(days))
        );

        new MonthCardLogicUI().OpenUI(OpenUIStyle.None);
        m_Player.Client.Step(20);
        m_Player.Client.Player.Tap(pressed + "/BtnGet");
        m_Player.Client.Step();
        // An empty list gives 0, which stands for no purchase in the test data. A second purchase
        // would make SingleOrDefault throw.
        Assert.Equal(bought, m_Bought.SingleOrDefault());
        Assert.Contains(said, string.Join('\n', m_Player.Client.Player.Texts(where)));
    }
}
