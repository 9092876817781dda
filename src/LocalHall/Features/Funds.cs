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
    private const byte Paid = 0;
    private const byte NotBought = 1;
    private const byte Over = 2;
    private const byte TakenToday = 3;

    public Funds(Hall hall)
        : base(hall)
    {
        hall.Entering += player =>
        {
            // The machine's clock may have been ahead when these times were stored: none may lie in the future.
            var fund = player.State<Fund>();
            fund.Registered = fund.Registered == 0 ? hall.Now : Math.Min(fund.Registered, hall.Now);
            fund.Bought = Math.Min(fund.Bought, hall.Now);
        };
        OnPlayer<CL_Pkt_LoadFundData>(CMD_CL_LoadFundData, (player, _) => Tell(player));
        OnPlayer<CL_Pkt_TakeFundReward>(CMD_CL_TakeFundReward, (player, _) =>
        {
            var result = Take(player);
            player.Send(CMD_LC_TakeFundReward, new LC_Pkt_TakeFundReward { dwUserID = player.ID, byResult = result });
        });
    }

    /// <summary>
    /// Whether the fund is on sale for the player: for some days after his first visit, even if he has already bought
    /// it.
    /// </summary>
    public bool IsOnSale(Player player) =>
        Hall.Now < player.State<Fund>().Registered + Hall.Config.m_fishFundsConfig.TimeOfValidity * 3600L;

    public void Begin(Player player)
    {
        player.State<Fund>().Bought = Hall.Now;
        Tell(player);
    }

    public void Tell(Player player)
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

    private byte Take(Player player)
    {
        var record = player.State<Fund>();
        if (record.Bought == 0)
            return NotBought;
        var bought = SystemTime.Instance.GetDateTimeByTotalSec(record.Bought);
        var fund = new GrowthFund(record.Taken, bought, GameDay.At(Hall.LocalTime));
        if (fund.IsOver)
            return Over;
        if (fund.IsTakenToday || fund.RewardToday is not { } reward)
            return TakenToday;
        record.Taken |= 1u << fund.Day;
        player.GiveReward((ushort)reward);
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
