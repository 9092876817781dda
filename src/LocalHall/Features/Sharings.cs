using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>
/// Gold for the first link that a player shares on a calendar day, and, once per game day, a hundredth of the gold that
/// he has spent on shots since the last time.
/// </summary>
internal sealed class Sharings : Feature
{
    private const long PartOfShots = 100;

    public Sharings(Hall hall)
        : base(hall)
    {
        OnPlayer<CL_Pkt_WeiXinShare>(CL_Cmd_WeiXinShare, OnShare);
        OnPlayer<CL_Pkt_ConsumeRewardUse>(CMD_CL_ConsumeRewardUse, PayForShots);
        hall.Rooms.Fired += static (player, _, cost) => CountShot(player, cost);
        hall.Entering += CorrectTimeOfPayment;
    }

    private void OnShare(Player player, CL_Pkt_WeiXinShare _)
    {
        var today = player.State<Daily<Shared>>().On(Hall.Date);
        if (!today.IsPaid)
            player.Give(Goods.Gold, Hall.Config.m_ShareConfig.ShareReward);
        today.IsPaid = true;
    }

    private static void CountShot(Player player, uint cost)
    {
        var record = player.State<tagRoleGameData>();
        record.nGlobelConsume += cost;
        record.nConsumeReward = record.nGlobelConsume / PartOfShots;
    }

    /// <summary>
    /// Corrects the time at which the player was last paid for his shots, since the machine's clock may have been ahead
    /// when it was stored. The client only checks whether that time is today, so the present time is as good as the
    /// true one.
    /// </summary>
    private void CorrectTimeOfPayment(Player player)
    {
        var wasPaidToday = player.Today<Used>().HasConsumed;
        player.State<tagRoleGameData>().tConsumeRewardUsedTime = wasPaidToday ? Hall.Now : 0;
    }

    /// <summary>
    /// Pays the player a part of the gold that he has spent on shots since the last payment, once per game day.
    /// </summary>
    private void PayForShots(Player player, CL_Pkt_ConsumeRewardUse _)
    {
        var record = player.State<tagRoleGameData>();
        var today = player.Today<Used>();
        // Both are totals since the player's first shot: what he has earned, and what he was paid.
        var gold = (uint)Math.Clamp(record.nConsumeReward - record.nConsumeRewardUsed, 0, uint.MaxValue);
        var isPaid = gold > 0 && !today.HasConsumed;
        if (isPaid)
        {
            today.HasConsumed = true;
            record.nConsumeRewardUsed = record.nConsumeReward;
            record.tConsumeRewardUsedTime = Hall.Now;
            player.Give(Goods.Gold, gold);
        }
        player.Send(CMD_LC_ConsumeRewardUse, new LC_Pkt_ConsumeRewardUse { byResult = isPaid ? (byte)1 : (byte)0 });
    }

    private sealed class Shared
    {
        public bool IsPaid { get; set; }
    }

    private sealed class Used
    {
        public bool HasConsumed { get; set; }
    }
}
