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
        OnPlayer<CL_Cmd_GetRoleGiff>(CMD_CL_GetRoleGiff, (player, _) => player.SendList(
            CMD_LC_GetRoleGiff, [.. Waiting(player).Select(Describe)], static (states, page) => new LC_Cmd_GetRoleGiff { States = states, Sum = (ushort)page.Length, Array = page }));
        OnPlayer<CL_Cmd_GetRoleNowDaySendGiff>(CMD_CL_GetRoleNowDaySendGiff, static (player, _) => player.SendList(CMD_LC_GetRoleNowDaySendGiff,
            [.. player.Today<Sent>().To.Select(static sent => new tagNowDaySendGiffInfo { dwUserID = sent.Key, SendSum = sent.Value })],
            static (states, page) => new LC_Cmd_GetRoleNowDaySendGiff { States = states, Sum = (ushort)page.Length, Array = page }));
        OnPlayer<CL_Cmd_AddRoleGiff>(CMD_CL_AddRoleGiff, (player, cmd) =>
            player.Send(CMD_LC_AddRoleGiffResult, new LC_Cmd_AddRoleGiffResult { dwDestUserID = cmd.dwDestUserID, Result = TryGive(player, cmd.dwDestUserID) }));
        OnPlayer<CL_Cmd_GetRoleGiffReward>(CMD_CL_GetRoleGiffReward, (player, cmd) =>
        {
            if (TryTake(player, cmd.GiffID))
                player.Send(CMD_LC_GetRoleGiffReward, new LC_Cmd_GetRoleGiffReward { GiffID = cmd.GiffID });
        });
        OnPlayer<CL_Cmd_GetAllRoleGiffReward>(CMD_CL_GetAllRoleGiffReward, (player, _) => player.SendList(
            CMD_LC_GetAllRoleGiffReward, [.. Waiting(player).Select(static gift => gift.ID).ToArray().Where(gift => TryTake(player, gift))],
            static (states, page) => new LC_Cmd_GetAllRoleGiffReward { States = states, Sum = (ushort)page.Length, Array = page }));
        hall.Rooms.Rose += static (player, gold) => player.State<LastVisit>().Won = gold;
        OnPlayer<CL_Pkt_WeiXinGameShare>(CL_Cmd_WeiXinGameShare, OnShare);
    }

    /// <summary>Nothing older than the table allows.</summary>
    private List<Gift> Waiting(Player player)
    {
        var gifts = player.State<Received>().Gifts;
        gifts.RemoveAll(gift => Hall.Day - gift.Day > Hall.Config.m_GiffInfo.LimitDay);
        return gifts;
    }

    private tagGiffClientInfo Describe(Gift gift)
    {
        var from = Hall.Get<People>().Find(gift.From);
        return new() { OnlyID = gift.ID, dwUserID = gift.From, dwFaceID = from?.dwFaceID ?? 0, NickName = from?.NickName ?? "", DiffTime = (byte)Math.Max(0, Hall.Day - gift.Day) };
    }

    private bool TryGive(Player player, uint userID)
    {
        var (limits, sent, other) = (Hall.Config.m_GiffInfo, player.Today<Sent>().To, Hall.Accounts.Find(userID));
        var count = sent.GetValueOrDefault(userID);
        if (m_Friends.TieOf(player, userID) != RoleRelation.Friend || player.Role.SendGiffSum >= limits.SendSumLimitByDay || count >= limits.SendOnceUserLimitByDay
            || other is not null && Waiting(other).Count >= limits.MaxUserGiffSum)
            return false;
        sent[userID] = (byte)(count + 1);
        player.Send(CMD_LC_ChangeRoleSendGiffSum, new LC_Cmd_ChangeRoleSendGiffSum { SendGiffSum = ++player.Role.SendGiffSum });
        if (other is null)
            return true;
        var box = other.State<Received>();
        var gift = new Gift { ID = ++box.LastID, From = player.ID, Day = Hall.Day };
        box.Gifts.Add(gift);
        other.Send(CMD_LC_AddBeRoleGiff, new LC_Cmd_AddBeRoleGiff { GiffInfo = Describe(gift) });
        return true;
    }

    private bool TryTake(Player player, uint giftID)
    {
        if (player.Role.AcceptGiffSum >= Hall.Config.m_GiffInfo.AcceptSubLimitByDay || Waiting(player).RemoveAll(gift => gift.ID == giftID) == 0)
            return false;
        player.Send(CMD_LC_ChangeRoleAcceptGiffSum, new LC_Cmd_ChangeRoleAcceptGiffSum { AcceptGiffSum = ++player.Role.AcceptGiffSum });
        player.GiveReward(Hall.Config.m_GiffInfo.RewardID);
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

    private sealed class Received
    {
        public uint LastID { get; set; }

        public List<Gift> Gifts { get; set; } = [];
    }

    private sealed class Gift
    {
        public uint ID { get; set; }

        public uint From { get; set; }

        public int Day { get; set; }
    }

    private sealed class Sent
    {
        public Dictionary<uint, byte> To { get; set; } = [];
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
