using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>
/// The growth fund: new players can buy it once, and then get a reward a day for some days, beginning with the day of
/// purchase.
/// </summary>
internal sealed class Funds : Feature
{
    private const long SecondsOfHour = 3600;

    /// <summary>Results of taking a reward.</summary>
    private const byte Paid = 0;
    private const byte NotBought = 1;
    private const byte Over = 2;
    private const byte TakenToday = 3;

    public Funds(Hall hall)
        : base(hall)
    {
        hall.Entering += UpdateTimes;
        OnPlayer<CL_Pkt_LoadFundData>(CMD_CL_LoadFundData, (player, _) => SendState(player));
        OnPlayer<CL_Pkt_TakeFundReward>(CMD_CL_TakeFundReward, (player, _) =>
        {
            var result = TakeReward(player);
            player.Send(CMD_LC_TakeFundReward, new LC_Pkt_TakeFundReward { dwUserID = player.ID, byResult = result });
        });
    }

    /// <summary>
    /// Whether the fund is on sale for the player: for some days after his first visit, even if he has already bought
    /// it.
    /// </summary>
    public bool IsOnSale(Player player)
    {
        var saleSeconds = Hall.Config.m_fishFundsConfig.TimeOfValidity * SecondsOfHour;
        var end = player.State<Fund>().Registered + saleSeconds;
        return Hall.Now < end;
    }

    /// <summary>Starts the fund of a player who has just bought it.</summary>
    public void Start(Player player)
    {
        player.State<Fund>().Bought = Hall.Now;
        SendState(player);
    }

    /// <summary>Sends the player when he bought the fund and which rewards he has taken.</summary>
    public void SendState(Player player)
    {
        var fund = player.State<Fund>();
        player.Send(CMD_LC_LoadFundData, new LC_Pkt_LoadFundData
        {
            dwUserID = player.ID,
            dwFundData = fund.Taken,
            tmFundTime = fund.Bought,
            tmRegisterTime = fund.Registered,
        });
    }

    /// <summary>
    /// Records the player's first visit. Corrects times that lie in the future, since the machine's clock may have been
    /// ahead when they were stored.
    /// </summary>
    private void UpdateTimes(Player player)
    {
        var fund = player.State<Fund>();
        var isFirstVisit = fund.Registered == 0;
        if (isFirstVisit)
            fund.Registered = Hall.Now;
        fund.Registered = Math.Min(fund.Registered, Hall.Now);
        fund.Bought = Math.Min(fund.Bought, Hall.Now);
    }

    /// <summary>Gives the player today's reward. Returns the result as the client knows it.</summary>
    private byte TakeReward(Player player)
    {
        var record = player.State<Fund>();
        if (record.Bought == 0)
            return NotBought;
        var bought = SystemTime.Instance.GetDateTimeByTotalSec(record.Bought);
        var fund = new GrowthFund(record.Taken, bought, GameDay.At(Hall.LocalTime));
        if (fund.IsOver)
            return Over;
        // Also true if the last reward's day is over, but not the fund itself: it runs on until the time of day at
        // which the player bought it.
        if (fund.IsTakenToday)
            return TakenToday;
        var rewardID = fund.RewardToday!.Value;
        record.Taken |= 1u << fund.Day;
        player.GiveReward((ushort)rewardID);
        return Paid;
    }

    /// <summary>Times are in seconds since 1970; 0 for never.</summary>
    private sealed class Fund
    {
        public long Registered { get; set; }

        public long Bought { get; set; }

        /// <summary>A bit for each day whose reward the player has taken.</summary>
        public uint Taken { get; set; }
    }
}
