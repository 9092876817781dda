using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>The requests to become friends. A player accepts or refuses them; bots accept them by themselves.</summary>
internal sealed partial class Friends
{
    /// <summary>Why a friend request is refused, as the client knows it.</summary>
    private const byte NotRefused = 0;
    private const byte UserUnknown = 1;
    private const byte SentToOneself = 2;
    private const byte AlreadyListed = 3;
    private const byte AlreadySent = 4;
    private const byte OwnListFull = 5;
    private const byte OtherListFull = 6;
    private const byte TextNotAllowed = 7;

    private static void SendWishes(Player player, CL_Cmd_LoadRelationRequest _)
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
        var wish = NewWish(player, cmd.Info.DestUserID, cmd.Info.MessageInfo);
        // Null if the recipient is a bot. The hall keeps the requests to all bots in one list.
        var other = Hall.Accounts.Find(wish.DestUserID);
        var wishes = other is null ? State<Promises>().All : other.State<Wishes>().All;
        var refusal = WhyRefused(player, other, wish, wishes);
        if (refusal != NotRefused)
        {
            player.Send(CMD_LC_SendRelationRequest, new LC_Cmd_SendRelationRequest { ErrorID = refusal, Info = wish });
            return;
        }

        // Uses up the ID of this request, so that the next one gets another.
        State<Numbers>().Last = wish.ID;
        player.Send(CMD_LC_SendRelationRequest, new LC_Cmd_SendRelationRequest { Result = true, Info = wish });
        // A player whom the other one has blocked gets the usual reply, but his request is dropped.
        if (other is not null && RelationOf(other, player.ID) == RoleRelation.Blacklisted)
            return;

        wishes.Add(wish);
        // This only matters if the recipient is a bot.
        m_People.WakeBot(wish.DestUserID);
        if (other is null)
            return;
        other.Send(CMD_LC_BeAddRelationRequest, new LC_Cmd_BeAddRelationRequest { Info = wish });
        other.Mark(RoleMessageType.RMT_Relation);
    }

    private tagRelationRequest NewWish(Player player, uint recipientID, string text)
    {
        var role = player.Role;
        return new()
        {
            ID = State<Numbers>().Last + 1,
            SrcUserID = player.ID,
            SrcFaceID = role.dwFaceID,
            SrcNickName = role.NickName,
            SrcLevel = role.wLevel,
            SrcVipLevel = role.VipLevel,
            SrcGender = role.bGender,
            SrcIPAddress = role.IPAddress,
            DestUserID = recipientID,
            MessageInfo = text,
            RelationType = RoleRelation.Friend,
            SendTime = Hall.Now,
        };
    }

    /// <summary>Why a request can't be sent; <see cref="NotRefused"/> if it can.</summary>
    /// <param name="other">The recipient; null if he is a bot.</param>
    /// <param name="wishes">The requests that are still open: the recipient's or, for a bot, those to all bots.</param>
    private byte WhyRefused(Player player, Player? other, tagRelationRequest wish, List<tagRelationRequest> wishes)
    {
        if (m_People.Find(wish.DestUserID) is null)
            return UserUnknown;
        if (wish.DestUserID == player.ID)
            return SentToOneself;
        if (RelationOf(player, wish.DestUserID) != Unlisted)
            return AlreadyListed;
        if (wishes.Exists(known => known.SrcUserID == player.ID && known.DestUserID == wish.DestUserID))
            return AlreadySent;

        var refusal = CheckListSpace(player, other);
        if (refusal != NotRefused)
            return refusal;

        var isAllowed = IsAllowedText(wish.MessageInfo, minLength: 0, RoleRelationRequest.LongestMessage);
        return isAllowed ? NotRefused : TextNotAllowed;
    }

    /// <summary>Accepts or declines a request that the player has got.</summary>
    private void OnAnswer(Player player, CL_Cmd_HandleRelationRequest cmd)
    {
        var wishes = player.State<Wishes>().All;
        var wish = wishes.Find(wish => wish.ID == cmd.ID);
        if (wish is not null)
        {
            // Null if the player has declined the request.
            var newFriend = cmd.Result ? Hall.Accounts.Find(wish.SrcUserID) : null;
            var refusal = newFriend is null ? NotRefused : CheckListSpace(player, newFriend);
            if (refusal != NotRefused)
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
    /// Whose full list keeps two users from becoming friends: <see cref="OwnListFull"/> or
    /// <see cref="OtherListFull"/>; <see cref="NotRefused"/> if both have room.
    /// </summary>
    /// <param name="other">Null for a bot, which always has room.</param>
    private byte CheckListSpace(Player player, Player? other)
    {
        if (!HasRoom(player))
            return OwnListFull;
        if (other is not null && !HasRoom(other))
            return OtherListFull;
        return NotRefused;

        bool HasRoom(Player either) => HasRoomForFriend(either) && !IsListFull(either);
    }

    private void Befriend(Player player, uint userID)
    {
        TiesOf(player).Known[userID] = RoleRelation.Friend;
        var friend = Describe(userID, RoleRelation.Friend)!;
        player.Send(CMD_LC_AddUserRelation, new LC_Cmd_AddUserRelation { Result = true, RelationInfo = friend });
    }

    /// <summary>Makes the bots accept the requests that they got a few seconds ago.</summary>
    private void AnswerForBots()
    {
        var promises = State<Promises>().All;
        foreach (var wish in promises.FindAll(wish => wish.SendTime + BotSeconds <= Hall.Now))
        {
            var player = Hall.Accounts.Find(wish.SrcUserID);
            // The request stays open until the player has room for a friend.
            if (player is not null && !HasRoomForFriend(player))
                continue;
            promises.Remove(wish);
            if (player is not null && RelationOf(player, wish.DestUserID) == Unlisted)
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
