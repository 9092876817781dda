using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>Small daily gifts between friends, and gold for players who share their wins.</summary>
internal sealed class Gifts : Feature
{
    private readonly Friends m_Friends;

    public Gifts(Hall hall)
        : base(hall)
    {
        m_Friends = hall.Get<Friends>();
        OnPlayer<CL_Cmd_GetRoleNowDaySendGiff>(CMD_CL_GetRoleNowDaySendGiff, static (player, _) =>
            SendGiftedFriends(player)
        );
        // Gifts arrive by mail, so the list of those to collect here is always empty.
        OnPlayer<CL_Cmd_GetRoleGiff>(CMD_CL_GetRoleGiff, static (player, _) =>
            player.Send(
                CMD_LC_GetRoleGiff,
                new LC_Cmd_GetRoleGiff { States = FishDataInfo.MsgBegin | FishDataInfo.MsgEnd }
            )
        );
        OnPlayer<CL_Cmd_AddRoleGiff>(CMD_CL_AddRoleGiff, OnGive);
        // Remembers the win of a player who leaves his fish table, since he may share it afterwards.
        hall.Rooms.Rose += static (player, gold) => player.State<LastVisit>().Won = gold;
        OnPlayer<CL_Pkt_WeiXinGameShare>(CL_Cmd_WeiXinGameShare, OnShare);
    }

    /// <summary>Sends the player the list of friends to whom he has given something today.</summary>
    private static void SendGiftedFriends(Player player)
    {
        var countByFriend = player.Today<Sent>().To;
        var sent = countByFriend.Select(static pair =>
            new tagNowDaySendGiffInfo { dwUserID = pair.Key, SendSum = pair.Value }
        );
        player.SendList(CMD_LC_GetRoleNowDaySendGiff, [.. sent], static (states, page) =>
            new LC_Cmd_GetRoleNowDaySendGiff
            {
                States = states,
                Sum = (ushort)page.Length,
                Array = page,
            }
        );
    }

    private void OnGive(Player player, CL_Cmd_AddRoleGiff cmd)
    {
        var countByFriend = player.Today<Sent>().To;
        var limit = Hall.Config.m_GiffInfo.SendOnceUserLimitByDay;
        var hasGiven = countByFriend.TryGetValue(cmd.dwDestUserID, out var count);
        if (hasGiven && count >= limit)
        {
            // The player has already given this friend all that he may today. Sends him the list again and reports no
            // failure: he pressed twice, or the reply to his first request was lost.
            SendGiftedFriends(player);
            return;
        }

        var isGiven = TryGive(player, cmd.dwDestUserID);
        player.Send(
            CMD_LC_AddRoleGiffResult,
            new LC_Cmd_AddRoleGiffResult { dwDestUserID = cmd.dwDestUserID, Result = isGiven }
        );
    }

    /// <summary>
    /// Sends a friend a gift by mail, which names the giver. False if they aren't friends, or if one of them has
    /// reached the daily limit.
    /// </summary>
    private bool TryGive(Player player, uint userID)
    {
        var limits = Hall.Config.m_GiffInfo;
        var sent = player.Today<Sent>().To;
        // Null if the friend is a bot.
        var other = Hall.Accounts.Find(userID);
        if (m_Friends.RelationOf(player, userID) != RoleRelation.Friend)
            return false;
        if (player.Role.SendGiffSum >= limits.SendSumLimitByDay)
            return false;
        // Bots have no limit.
        if (other is not null && other.Today<Got>().Sum >= limits.AcceptSubLimitByDay)
            return false;

        sent[userID] = (byte)(sent.GetValueOrDefault(userID) + 1);
        player.Role.SendGiffSum++;
        player.Send(
            CMD_LC_ChangeRoleSendGiffSum,
            new LC_Cmd_ChangeRoleSendGiffSum { SendGiffSum = player.Role.SendGiffSum }
        );
        if (other is null)
            return true;
        other.Today<Got>().Sum++;
        var name = MailBox.WithoutBrackets(player.Role.NickName);
        Hall.Get<MailBox>().SendReward(
            other, $"{name} has a little gift for you.", $"{name}送了你一份小礼物。", limits.RewardID, cause: player.ID
        );
        return true;
    }

    /// <summary>
    /// Pays gold for a win that the player shares. A win can be shared once, and counts for no more than it really was.
    /// </summary>
    private void OnShare(Player player, CL_Pkt_WeiXinGameShare cmd)
    {
        var today = player.State<Daily<Shares>>().On(Hall.Date);
        var visit = player.State<LastVisit>();
        if (today.Count >= Hall.Config.m_ShareConfig.GameShareSumEachDay)
            return;
        var sharedGold = Math.Min(cmd.dwWinGold, visit.Won);
        visit.Won = 0;
        var reward = RewardFor(sharedGold, sharesBefore: today.Count);
        today.Count++;
        if (reward > 0)
            player.Give(Goods.Gold, reward);
    }

    /// <summary>
    /// The gold for sharing a win; 0 if no step of the table matches. If several do, the last one applies.
    /// </summary>
    /// <param name="sharesBefore">How many wins the player has already shared today.</param>
    private uint RewardFor(long sharedGold, uint sharesBefore)
    {
        var reward = 0u;
        foreach (var step in Hall.Config.m_ShareConfig.shareRewardList)
        {
            // Despite its name, MaxGold is a number of wins: the step is for players who have shared fewer than that.
            if (sharedGold >= step.WinGold && sharesBefore < step.MaxGold)
                reward = step.Reward;
        }
        return reward;
    }

    private sealed class Sent
    {
        public Dictionary<uint, byte> To { get; set; } = [];
    }

    /// <summary>
    /// Gifts that a player has received today. Counted here, because the counter in his record isn't reset while he is
    /// away.
    /// </summary>
    private sealed class Got
    {
        public int Sum { get; set; }
    }

    private sealed class Shares
    {
        public uint Count { get; set; }
    }

    /// <summary>
    /// Gold that the player won on his last visit to a fish room, negative if he lost; 0 once he has shared the win.
    /// </summary>
    private sealed class LastVisit
    {
        public long Won { get; set; }
    }
}
