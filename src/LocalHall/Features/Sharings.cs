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
        OnPlayer<CL_Pkt_WeiXinShare>(CL_Cmd_WeiXinShare, (player, _) =>
        {
            var today = player.State<Daily<Shared>>().On(hall.Date);
            if (!today.IsPaid)
                player.Give(Goods.Gold, hall.Config.m_ShareConfig.ShareReward);
            today.IsPaid = true;
        });
        hall.Rooms.Fired += static (player, _, cost) =>
        {
            var record = player.State<tagRoleGameData>();
            record.nGlobelConsume += cost;
            record.nConsumeReward = record.nGlobelConsume / PartOfShots;
        };
        // Corrects the time by which the client decides whether the player took gold for his shots today: the machine's
        // clock may have been ahead when it was stored.
        hall.Entering += player =>
            player.State<tagRoleGameData>().tConsumeRewardUsedTime = player.Today<Used>().HasConsumed ? hall.Now : 0;
        OnPlayer<CL_Pkt_ConsumeRewardUse>(CMD_CL_ConsumeRewardUse, PayForShots);
    }

    /// <summary>
    /// Pays the player a part of the gold that he has spent on shots since the last payment, once per game day.
    /// </summary>
    private void PayForShots(Player player, CL_Pkt_ConsumeRewardUse cmd)
    {
        var record = player.State<tagRoleGameData>();
        var today = player.Today<Used>();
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
