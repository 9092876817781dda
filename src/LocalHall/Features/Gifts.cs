using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>The small daily gifts between friends, and gold for whoever shows his wins around.</summary>
internal sealed class Gifts : Feature
{
    private readonly Friends m_Friends;

    public Gifts(Hall hall) : base(hall)
    {
        m_Friends = hall.Get<Friends>();
        OnPlayer<CL_Cmd_GetRoleNowDaySendGiff>(CMD_CL_GetRoleNowDaySendGiff, static (player, _) => SendSent(player));
        // Gifts arrive by mail, so the list of those to collect here is always empty.
        OnPlayer<CL_Cmd_GetRoleGiff>(CMD_CL_GetRoleGiff, static (player, _) =>
            player.Send(CMD_LC_GetRoleGiff, new LC_Cmd_GetRoleGiff { States = FishDataInfo.MsgBegin | FishDataInfo.MsgEnd }));
        OnPlayer<CL_Cmd_AddRoleGiff>(CMD_CL_AddRoleGiff, (player, cmd) =>
        {
            // He has pressed twice, or never heard that it arrived: that is no failure.
            if (player.Today<Sent>().To.TryGetValue(cmd.dwDestUserID, out var count) && count >= hall.Config.m_GiffInfo.SendOnceUserLimitByDay)
                SendSent(player);
            else
                player.Send(CMD_LC_AddRoleGiffResult, new LC_Cmd_AddRoleGiffResult { dwDestUserID = cmd.dwDestUserID, Result = TryGive(player, cmd.dwDestUserID) });
        });
        hall.Rooms.Rose += static (player, gold) => player.State<LastVisit>().Won = gold;
        OnPlayer<CL_Pkt_WeiXinGameShare>(CL_Cmd_WeiXinGameShare, OnShare);
    }

    /// <summary>To whom he has given something today.</summary>
    private static void SendSent(Player player) => player.SendList(CMD_LC_GetRoleNowDaySendGiff,
        [.. player.Today<Sent>().To.Select(static sent => new tagNowDaySendGiffInfo { dwUserID = sent.Key, SendSum = sent.Value })],
        static (states, page) => new LC_Cmd_GetRoleNowDaySendGiff { States = states, Sum = (ushort)page.Length, Array = page });

    /// <summary>It comes by mail, which says from whom it is. A player gets so many a day.</summary>
    private bool TryGive(Player player, uint userID)
    {
        var (limits, sent, other) = (Hall.Config.m_GiffInfo, player.Today<Sent>().To, Hall.Accounts.Find(userID));
        if (m_Friends.TieOf(player, userID) != RoleRelation.Friend || player.Role.SendGiffSum >= limits.SendSumLimitByDay || other?.Today<Got>().Sum >= limits.AcceptSubLimitByDay)
            return false;
        sent[userID] = (byte)(sent.GetValueOrDefault(userID) + 1);
        player.Send(CMD_LC_ChangeRoleSendGiffSum, new LC_Cmd_ChangeRoleSendGiffSum { SendGiffSum = ++player.Role.SendGiffSum });
        if (other is null)
            return true;
        other.Today<Got>().Sum++;
        var name = MailBox.Plain(player.Role.NickName);
        Hall.Get<MailBox>().SendReward(other, $"{name} has a little gift for you.", $"{name}送了你一份小礼物。", limits.RewardID, cause: player.ID);
        return true;
    }

    /// <summary>Of several steps that fit, the last one counts. Each win can be shown around once, and is no greater than it was.</summary>
    private void OnShare(Player player, CL_Pkt_WeiXinGameShare cmd)
    {
        var (table, today, visit) = (Hall.Config.m_ShareConfig, player.State<Daily<Shares>>().On(Hall.Date), player.State<LastVisit>());
        if (today.Count >= table.GameShareSumEachDay)
            return;
        var gold = Math.Min(cmd.dwWinGold, visit.Won);
        visit.Won = 0;
        var step = table.shareRewardList.FindLast(step => gold >= step.WinGold && today.Count < step.MaxGold);
        today.Count++;
        if (step.Reward > 0)
            player.Give(Goods.Gold, step.Reward);
    }

    private sealed class Sent
    {
        public Dictionary<uint, byte> To { get; set; } = [];
    }

    /// <summary>His record counts only the days on which he is here.</summary>
    private sealed class Got
    {
        public int Sum { get; set; }
    }

    private sealed class Shares
    {
        public uint Count { get; set; }
    }

    /// <summary>To the fish rooms.</summary>
    private sealed class LastVisit
    {
        public long Won { get; set; }
    }
}
