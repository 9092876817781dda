using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>Players' friends and blocked users, and the requests to become friends.</summary>
internal sealed class Friends : Feature
{
    private const int PageOfProposals = 9;
    private const int LongestName = 16;
    private const int BotThinks = 5;
    private const byte OnlineNow = 255;
    private const byte LongAgo = 250;

    private readonly People m_People;

    /// <summary>
    /// By user ID: the last known state of each user who is in somebody's list. When it changes, the players who have
    /// him in their lists are informed.
    /// </summary>
    private readonly Dictionary<uint, Sight> m_Told = [];

    /// <summary>
    /// A player has blocked a friend, or a user was removed from the player's list. The arguments are that player and
    /// the other user's ID.
    /// </summary>
    public event Action<Player, uint>? Parted;

    public Friends(Hall hall)
        : base(hall)
    {
        m_People = hall.Get<People>();
        OnPlayer<CL_Cmd_GetUserRelation>(CMD_CL_GetUserRelation, (player, _) =>
            player.SendList(
                CMD_LC_GetUserRelation,
                [.. TiesOf(player).Known.Select(tie => Describe(tie.Key, tie.Value)).OfType<tagRoleRelationClient>()],
                static (states, page) =>
                    new LC_Cmd_GetUserRelation
                    {
                        States = states,
                        Sum = (ushort)page.Length,
                        Array = page,
                    }
            )
        );
        OnPlayer<CL_Cmd_AddUserRelation>(CMD_CL_AddUserRelation, OnAdd);
        OnPlayer<CL_Cmd_DelUserRelation>(CMD_CL_DelUserRelation, (player, cmd) => Part(player, cmd.dwDestRoleID));

        OnPlayer<CL_Cmd_LoadRelationRequest>(CMD_CL_LoadRelationRequest, static (player, _) => player.SendList(
                CMD_LC_LoadRelationRequest,
                player.State<Wishes>().All,
                static (states, page) =>
                    new LC_Cmd_LoadRelationRequest
                    {
                        States = states,
                        Sum = (ushort)page.Length,
                        Array = page,
                    },
                20
            ));
        OnPlayer<CL_Cmd_SendRelationRequest>(CMD_CL_SendRelationRequest, OnWish);
        OnPlayer<CL_Cmd_HandleRelationRequest>(CMD_CL_HandleRelationRequest, OnAnswer);
        OnPlayer<CL_Cmd_QueryUserByNickName>(CMD_CL_QueryUserByNickName, Propose);
        Every(TimeSpan.FromMilliseconds(500), () =>
        {
            AnswerForBots();
            TellNews();
        });
    }

    /// <summary>
    /// Returns <see cref="RoleRelation.Friend"/> or <see cref="RoleRelation.Blacklisted"/>; 0 if the user isn't in the
    /// player's list.
    /// </summary>
    public byte TieOf(Player player, uint userID) => TiesOf(player).Known.GetValueOrDefault(userID);

    private Ties TiesOf(Player player)
    {
        var ties = player.State<Ties>();
        if (!ties.HasMetPest)
        {
            ties.HasMetPest = true;
            ties.Known[m_People.Pest] = RoleRelation.Blacklisted;
        }
        return ties;
    }

    private tagRoleRelationClient? Describe(uint userID, byte type)
    {
        if (m_People.Find(userID) is not { } role)
            return null;
        m_Told.TryAdd(userID, SightOf(role));
        return new()
        {
            dwDestRoleID = userID,
            dwFaceID = role.dwFaceID,
            wLevel = role.wLevel,
            bGender = role.bGender,
            bDiffDay = m_People.IsHere(userID) ? OnlineNow : DaysAway(userID),
            DestNickName = role.NickName,
            bRelationType = type,
            TitleID = role.TitleID,
            dwAchievementPoint = role.dwAchievementPoint,
            CharmArray = role.CharmArray,
            IPAddress = m_People.LocationOf(role),
            VipLevel = role.VipLevel,
            IsInMonthCard = role.MonthCardID != 0,
            GameID = role.GameID,
        };
    }

    private Sight SightOf(tagRoleInfo role) =>
        new(m_People.IsHere(role.dwUserID), role.wLevel, role.dwFaceID, role.NickName, role.VipLevel);

    private byte DaysAway(uint userID) =>
        Hall.Accounts.Find(userID)?.State<Ties>().LastDay is > 0 and var day
            ? (byte)Math.Clamp(Hall.Day - day, 0, LongAgo)
            : (byte)0;

    /// <summary>
    /// Blocks a user, or makes him a friend without a request. The latter works only with bots, and with players who
    /// already have this player as a friend.
    /// </summary>
    private void OnAdd(Player player, CL_Cmd_AddUserRelation cmd)
    {
        var userID = cmd.dwDestRoleID;
        var type = cmd.bRelationType;
        var ties = TiesOf(player);
        var before = TieOf(player, userID);
        var other = Hall.Accounts.Find(userID);
        var isAllowed =
            userID != player.ID
            && before != type
            && (before != 0 || ties.Known.Count < Hall.Config.m_RelationInfo.MaxRelationSum)
            && (
                type == RoleRelation.Blacklisted
                || type == RoleRelation.Friend
                    && HasRoom(player)
                    && (other is null || TieOf(other, player.ID) == RoleRelation.Friend)
            );
        if (!isAllowed || Describe(userID, type) is not { } record)
        {
            player.Send(
                CMD_LC_AddUserRelation,
                new LC_Cmd_AddUserRelation
                {
                    RelationInfo = new() { dwDestRoleID = userID, bRelationType = type },
                }
            );
            return;
        }
        ties.Known[userID] = type;
        if (before != 0)
            player.Send(
                CMD_LC_ChangeUserRelation,
                new LC_Cmd_ChangeUserRelation
                {
                    dwDestRoleID = userID,
                    bRelationType = type,
                    Result = true,
                }
            );
        else
            player.Send(CMD_LC_AddUserRelation, new LC_Cmd_AddUserRelation { Result = true, RelationInfo = record });
        if (before != RoleRelation.Friend || type == RoleRelation.Friend)
            return;
        Parted?.Invoke(player, userID);
        if (other is not null)
            Forget(other, player.ID);
    }

    private void Part(Player player, uint userID)
    {
        var before = TieOf(player, userID);
        if (before == 0)
        {
            player.Send(CMD_LC_DelUserRelation, new LC_Cmd_DelUserRelation { dwDestRoleID = userID });
            return;
        }
        TiesOf(player).Known.Remove(userID);
        Parted?.Invoke(player, userID);
        player.Send(CMD_LC_DelUserRelation, new LC_Cmd_DelUserRelation { dwDestRoleID = userID, Result = true });
        if (before == RoleRelation.Friend && Hall.Accounts.Find(userID) is { } other)
            Forget(other, player.ID);
    }

    /// <summary>Removes <paramref name="userID"/> from the player's friends. A blocked user stays blocked.</summary>
    private void Forget(Player player, uint userID)
    {
        if (TieOf(player, userID) != RoleRelation.Friend)
            return;
        TiesOf(player).Known.Remove(userID);
        Parted?.Invoke(player, userID);
        player.Send(CMD_LC_DelUserRelation, new LC_Cmd_DelUserRelation { dwDestRoleID = userID, Result = true });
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
        var wishes = other?.State<Wishes>().All ?? State<Promises>().All;
        byte refusal = wish switch
        {
            _ when m_People.Find(wish.DestUserID) is null => 1,
            _ when wish.DestUserID == player.ID => 2,
            _ when TieOf(player, wish.DestUserID) != 0 => 3,
            _ when wishes.Exists(known => known.SrcUserID == player.ID && known.DestUserID == wish.DestUserID) => 4,
            _ when WhyFull(player, other) is var full and not 0 => full,
            _ when !Hall.Config.m_ErrorString.CheckStringIsError(
                    0,
                    RoleRelationRequest.LongestMessage,
                    wish.MessageInfo,
                    StringCheckType.SCT_Normal
                ) => 7,
            _ => 0,
        };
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

    private void OnAnswer(Player player, CL_Cmd_HandleRelationRequest cmd)
    {
        var wishes = player.State<Wishes>().All;
        if (wishes.Find(wish => wish.ID == cmd.ID) is { } wish)
        {
            var other = cmd.Result ? Hall.Accounts.Find(wish.SrcUserID) : null;
            if (other is not null && WhyFull(player, other) is var full and not 0)
            {
                // The request stays open, so that the player can accept it once both have room.
                player.Send(CMD_LC_SendRelationRequest, new LC_Cmd_SendRelationRequest { ErrorID = full, Info = wish });
                return;
            }
            wishes.Remove(wish);
            player.Send(
                CMD_LC_HandleRelationRequest,
                new LC_Cmd_HandleRelationRequest { Info = wish, Result = cmd.Result }
            );
            if (other is not null)
            {
                Befriend(player, other.ID);
                Befriend(other, player.ID);
                DropWish(other, player.ID);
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
        if (wishes.Find(wish => wish.SrcUserID == from) is not { } wish)
            return;
        wishes.Remove(wish);
        player.Send(CMD_LC_DelRelationRequest, new LC_Cmd_DelRelationRequest { ID = wish.ID });
        player.Mark(RoleMessageType.RMT_Relation, wishes.Count > 0);
    }

    /// <summary>Whether the player may have one more friend. The limit grows with his VIP level.</summary>
    private bool HasRoom(Player player) =>
        TiesOf(player).Known.Values.Count(static type => type == RoleRelation.Friend)
        < Hall.Config.m_VipConfig.GetMaxFriendSum(player.Role.VipLevel);

    /// <summary>
    /// Why two players can't become friends: 5 if the list of <paramref name="player"/> is full, 6 if that of
    /// <paramref name="other"/> is; 0 if both have room.
    /// </summary>
    private byte WhyFull(Player player, Player? other)
    {
        return IsFull(player) ? (byte)5
            : other is not null && IsFull(other) ? (byte)6
            : (byte)0;

        bool IsFull(Player one) =>
            !HasRoom(one) || TiesOf(one).Known.Count >= Hall.Config.m_RelationInfo.MaxRelationSum;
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
        foreach (var wish in promises.Where(wish => wish.SendTime + BotThinks <= Hall.Now).ToArray())
        {
            var player = Hall.Accounts.Find(wish.SrcUserID);
            if (player is not null && !HasRoom(player))
                continue;
            promises.Remove(wish);
            if (player is not null && TieOf(player, wish.DestUserID) == 0)
                Befriend(player, wish.DestUserID);
        }
    }

    /// <summary>
    /// Sends the player a page of users who aren't in his list yet: first players who are online, then the hall's
    /// regulars. If he searches for a name, only those whose names contain it.
    /// </summary>
    private void Propose(Player player, CL_Cmd_QueryUserByNickName cmd)
    {
        if (!Hall.Config.m_ErrorString.CheckStringIsError(0, LongestName, cmd.NickName, StringCheckType.SCT_Normal))
            return;
        var found = Hall
            .Entrance.Here.Select(static other => other.Role)
            .Concat(m_People.Regulars)
            .Where(role =>
                role.dwUserID != player.ID
                && TieOf(player, role.dwUserID) == 0
                && role.NickName.Contains(cmd.NickName, StringComparison.OrdinalIgnoreCase)
            )
            .Where(role => !cmd.IsOnline || m_People.IsHere(role.dwUserID))
            .Skip(cmd.Page * PageOfProposals)
            .Take(PageOfProposals);
        player.SendList(CMD_LC_QueryUserInfo, [.. found.Select(m_People.CardOf)], (states, page) =>
            new LC_Cmd_QueryUserInfo
            {
                Page = cmd.Page,
                States = states,
                Sum = (ushort)page.Length,
                Array = page,
            }
        );
    }

    /// <summary>
    /// Informs players when somebody in their lists comes or goes, or changes his level, face, name or VIP level.
    /// </summary>
    private void TellNews()
    {
        var here = Hall.Entrance.Here.ToArray();
        foreach (var player in here)
            player.State<Ties>().LastDay = Hall.Day;
        foreach (
            var friends in here.SelectMany(player => TiesOf(player).Known.Keys.Select(userID => (player, userID)))
                .ToLookup(static pair => pair.userID, static pair => pair.player)
        )
        {
            if (m_People.Find(friends.Key) is not { } role)
                continue;
            var now = SightOf(role);
            if (m_Told.TryGetValue(friends.Key, out var before) && before != now)
                foreach (var friend in friends)
                    Tell(friend, friends.Key, before, now);
            m_Told[friends.Key] = now;
        }
    }

    private static void Tell(Player friend, uint userID, Sight before, Sight now)
    {
        if (now.IsHere != before.IsHere)
            friend.Send(
                CMD_LC_RoleChangeOnline,
                new LC_Cmd_ChangeUserOline { dwDestRoleID = userID, IsOnline = now.IsHere }
            );
        if (now.Level != before.Level)
            friend.Send(
                CMD_LC_ChangeRelationLevel,
                new LC_Cmd_ChangeRelationLevel { dwDestUserID = userID, wLevel = now.Level }
            );
        if (now.Face != before.Face)
            friend.Send(
                CMD_LC_ChangeRelationFaceID,
                new LC_Cmd_ChangeRelationFaceID { dwDestUserID = userID, dwFaceID = now.Face }
            );
        if (now.Name != before.Name)
            friend.Send(
                CMD_LC_ChangeRelationNickName,
                new LC_Cmd_ChangeRelationNickName { dwDestUserID = userID, cNickName = now.Name }
            );
        if (now.Vip != before.Vip)
            friend.Send(
                CMD_LC_ChangeRelationVipLevel,
                new LC_Cmd_ChangeRelationVipLevel { dwDestUserID = userID, VipLevel = now.Vip }
            );
    }

    private readonly record struct Sight(bool IsHere, ushort Level, uint Face, string Name, byte Vip);

    private sealed class Ties
    {
        public Dictionary<uint, byte> Known { get; set; } = [];

        public bool HasMetPest { get; set; }

        public int LastDay { get; set; }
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
