using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>The requests to become friends. A player accepts or refuses them; bots accept them by themselves.</summary>
internal sealed partial class Friends
{
    private static void SendWishes(Player player, CL_Cmd_LoadRelationRequest cmd)
    {
        var wishes = player.State<Wishes>().All;
        player.SendList(CMD_LC_LoadRelationRequest, wishes, Page, pageSize: 20);

        static NetCmdBase Page(byte states, tagRelationRequest[] page) =>
            new LC_Cmd_LoadRelationRequest
            {
                States = states,
                Sum = (ushort)page.Length,
                Array = page,
            };
    }

    private void OnWish(Player player, CL_Cmd_SendRelationRequest cmd)
    {
        var role = player.Role;
        var wish = new tagRelationRequest
        {
            ID = State<Numbers>().Last + 1,
            SrcUserID = player.ID,
            SrcFaceID = role.dwFaceID,
            SrcNickName = role.NickName,
            SrcLevel = role.wLevel,
            SrcVipLevel = role.VipLevel,
            SrcGender = role.bGender,
            SrcIPAddress = role.IPAddress,
            DestUserID = cmd.Info.DestUserID,
            MessageInfo = cmd.Info.MessageInfo,
            RelationType = RoleRelation.Friend,
            SendTime = Hall.Now,
        };
        var other = Hall.Accounts.Find(wish.DestUserID);
        // The hall keeps the requests to all bots in one list.
        var wishes = other?.State<Wishes>().All ?? State<Promises>().All;
        var refusal = WhyRefused(player, other, wish, wishes);
        if (refusal != 0)
        {
            player.Send(CMD_LC_SendRelationRequest, new LC_Cmd_SendRelationRequest { ErrorID = refusal, Info = wish });
            return;
        }

        State<Numbers>().Last = wish.ID;
        player.Send(CMD_LC_SendRelationRequest, new LC_Cmd_SendRelationRequest { Result = true, Info = wish });
        // A player whom the other one has blocked gets the usual reply, but his request is dropped.
        if (other is not null && TieOf(other, player.ID) == RoleRelation.Blacklisted)
            return;

        wishes.Add(wish);
        m_People.Call(wish.DestUserID);
        if (other is null)
            return;
        other.Send(CMD_LC_BeAddRelationRequest, new LC_Cmd_BeAddRelationRequest { Info = wish });
        other.Mark(RoleMessageType.RMT_Relation);
    }

    /// <summary>Why a request can't be sent, as a code for the client; 0 if it can.</summary>
    /// <param name="other">The recipient; null if he is a bot.</param>
    /// <param name="wishes">The requests that are still open: the recipient's or, for a bot, those to all bots.</param>
    private byte WhyRefused(Player player, Player? other, tagRelationRequest wish, List<tagRelationRequest> wishes)
    {
        if (m_People.Find(wish.DestUserID) is null)
            return 1;
        if (wish.DestUserID == player.ID)
            return 2;
        if (TieOf(player, wish.DestUserID) != 0)
            return 3;
        if (wishes.Exists(known => known.SrcUserID == player.ID && known.DestUserID == wish.DestUserID))
            return 4;

        var full = WhyFull(player, other);
        if (full != 0)
            return full;

        var isAllowed = IsAllowedText(wish.MessageInfo, minLength: 0, RoleRelationRequest.LongestMessage);
        return isAllowed ? (byte)0 : (byte)7;
    }

    private void OnAnswer(Player player, CL_Cmd_HandleRelationRequest cmd)
    {
        var wishes = player.State<Wishes>().All;
        var wish = wishes.Find(wish => wish.ID == cmd.ID);
        if (wish is not null)
        {
            // Null if the player has declined the request.
            var newFriend = cmd.Result ? Hall.Accounts.Find(wish.SrcUserID) : null;
            var refusal = newFriend is null ? (byte)0 : WhyFull(player, newFriend);
            if (refusal != 0)
            {
                // The request stays open, so that the player can accept it once both have room.
                player.Send(
                    CMD_LC_SendRelationRequest,
                    new LC_Cmd_SendRelationRequest { ErrorID = refusal, Info = wish }
                );
                return;
            }

            wishes.Remove(wish);
            player.Send(
                CMD_LC_HandleRelationRequest,
                new LC_Cmd_HandleRelationRequest { Info = wish, Result = cmd.Result }
            );
            if (newFriend is not null)
            {
                Befriend(player, newFriend.ID);
                Befriend(newFriend, player.ID);
                DropWish(newFriend, player.ID);
            }
        }
        player.Send(CMD_LC_DelRelationRequest, new LC_Cmd_DelRelationRequest { ID = cmd.ID });
        player.Mark(RoleMessageType.RMT_Relation, wishes.Count > 0);
    }

    /// <summary>
    /// Deletes the friend request that <paramref name="from"/> has sent to the player: they have just become friends.
    /// </summary>
    private static void DropWish(Player player, uint from)
    {
        var wishes = player.State<Wishes>().All;
        var wish = wishes.Find(wish => wish.SrcUserID == from);
        if (wish is null)
            return;
        wishes.Remove(wish);
        player.Send(CMD_LC_DelRelationRequest, new LC_Cmd_DelRelationRequest { ID = wish.ID });
        player.Mark(RoleMessageType.RMT_Relation, wishes.Count > 0);
    }

    /// <summary>
    /// Why two players can't become friends: 5 if the list of <paramref name="player"/> is full, 6 if that of
    /// <paramref name="other"/> is; 0 if both have room.
    /// </summary>
    private byte WhyFull(Player player, Player? other)
    {
        if (IsFull(player))
            return 5;
        if (other is not null && IsFull(other))
            return 6;
        return 0;

        bool IsFull(Player either) =>
            !HasRoom(either) || TiesOf(either).Known.Count >= Hall.Config.m_RelationInfo.MaxRelationSum;
    }

    private void Befriend(Player player, uint userID)
    {
        TiesOf(player).Known[userID] = RoleRelation.Friend;
        player.Send(
            CMD_LC_AddUserRelation,
            new LC_Cmd_AddUserRelation { Result = true, RelationInfo = Describe(userID, RoleRelation.Friend)! }
        );
    }

    private void AnswerForBots()
    {
        var promises = State<Promises>().All;
        foreach (var wish in promises.FindAll(wish => wish.SendTime + BotThinks <= Hall.Now))
        {
            var player = Hall.Accounts.Find(wish.SrcUserID);
            if (player is not null && !HasRoom(player))
                continue;
            promises.Remove(wish);
            if (player is not null && TieOf(player, wish.DestUserID) == 0)
                Befriend(player, wish.DestUserID);
        }
    }

    private sealed class Wishes
    {
        public List<tagRelationRequest> All { get; set; } = [];
    }

    /// <summary>Friend requests to bots, which accept them after a few seconds.</summary>
    private sealed class Promises
    {
        public List<tagRelationRequest> All { get; set; } = [];
    }

    private sealed class Numbers
    {
        public uint Last { get; set; }
    }
}
