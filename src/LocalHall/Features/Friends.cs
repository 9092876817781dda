using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>Players' friends and blocked users, and the requests to become friends.</summary>
internal sealed partial class Friends : Feature
{
    private const int PageOfProposals = 9;
    private const int LongestName = 16;
    private const int BotSeconds = 5;

    /// <summary>Relation to a user who is neither a friend nor blocked.</summary>
    private const byte Unlisted = 0;

    /// <summary>Special values of the days since a user was last online.</summary>
    private const byte OnlineNow = 255;
    private const byte LongAgo = 250;

    private readonly People m_People;

    /// <summary>
    /// A player has blocked a friend, or a user was removed from the player's list. The arguments are that player and
    /// the other user's ID.
    /// </summary>
    public event Action<Player, uint>? Parted;

    public Friends(Hall hall)
        : base(hall)
    {
        m_People = hall.Get<People>();
        OnPlayer<CL_Cmd_GetUserRelation>(CMD_CL_GetUserRelation, SendAll);
        OnPlayer<CL_Cmd_AddUserRelation>(CMD_CL_AddUserRelation, OnAdd);
        OnPlayer<CL_Cmd_DelUserRelation>(CMD_CL_DelUserRelation, OnRemove);

        OnPlayer<CL_Cmd_LoadRelationRequest>(CMD_CL_LoadRelationRequest, SendWishes);
        OnPlayer<CL_Cmd_SendRelationRequest>(CMD_CL_SendRelationRequest, OnWish);
        OnPlayer<CL_Cmd_HandleRelationRequest>(CMD_CL_HandleRelationRequest, OnAnswer);
        OnPlayer<CL_Cmd_QueryUserByNickName>(CMD_CL_QueryUserByNickName, SendProposals);
        Every(TimeSpan.FromMilliseconds(500), () =>
        {
            AnswerForBots();
            SendChangesOfUsers();
        });
    }

    /// <summary>
    /// Returns <see cref="RoleRelation.Friend"/> or <see cref="RoleRelation.Blacklisted"/>; <see cref="Unlisted"/> if
    /// the user isn't in the player's list.
    /// </summary>
    public byte RelationOf(Player player, uint userID) => TiesOf(player).Known.GetValueOrDefault(userID);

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

    private void SendAll(Player player, CL_Cmd_GetUserRelation _)
    {
        var list = new List<tagRoleRelationClient>();
        foreach (var (userID, type) in TiesOf(player).Known)
            if (Describe(userID, type) is { } record)
                list.Add(record);
        player.SendList(CMD_LC_GetUserRelation, list, static (states, page) => new LC_Cmd_GetUserRelation
        {
            States = states,
            Sum = (ushort)page.Length,
            Array = page,
        });
    }

    /// <summary>
    /// Returns what a player's client shows of a user in his list; null if nobody has this ID.
    /// </summary>
    private tagRoleRelationClient? Describe(uint userID, byte type)
    {
        if (m_People.Find(userID) is not { } role)
            return null;
        // From now on, SendChangesOfUsers compares the user with what the player's client gets here.
        m_LastSeen.TryAdd(userID, SightOf(role));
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

    /// <summary>Days since the player was last online; 0 for bots, and for players who haven't been yet.</summary>
    private byte DaysAway(uint userID)
    {
        var lastDay = Hall.Accounts.Find(userID)?.State<Ties>().LastDay ?? 0;
        if (lastDay <= 0)
            return 0;
        return (byte)Math.Clamp(Hall.Day - lastDay, 0, LongAgo);
    }

    /// <summary>
    /// Blocks a user, or makes him a friend without a request. The latter works only with bots, and with players who
    /// already have this player as a friend.
    /// </summary>
    private void OnAdd(Player player, CL_Cmd_AddUserRelation cmd)
    {
        var userID = cmd.dwDestRoleID;
        var type = cmd.bRelationType;
        var oldType = RelationOf(player, userID);
        // Null also if nobody has this ID.
        var record = MayAdd(player, userID, type) ? Describe(userID, type) : null;
        if (record is null)
        {
            player.Send(CMD_LC_AddUserRelation, new LC_Cmd_AddUserRelation
            {
                RelationInfo = new() { dwDestRoleID = userID, bRelationType = type },
            });
            return;
        }

        TiesOf(player).Known[userID] = type;
        if (oldType != Unlisted)
            player.Send(CMD_LC_ChangeUserRelation, new LC_Cmd_ChangeUserRelation
            {
                dwDestRoleID = userID,
                bRelationType = type,
                Result = true,
            });
        else
            player.Send(CMD_LC_AddUserRelation, new LC_Cmd_AddUserRelation { Result = true, RelationInfo = record });

        var isFriendBlocked = oldType == RoleRelation.Friend && type == RoleRelation.Blacklisted;
        if (!isFriendBlocked)
            return;
        // The blocked friend loses the player as a friend, too.
        Parted?.Invoke(player, userID);
        if (Hall.Accounts.Find(userID) is { } other)
            RemoveFriend(other, player.ID);
    }

    /// <summary>
    /// Whether the player may give a user this relation without a request: block him, or make him a friend.
    /// </summary>
    private bool MayAdd(Player player, uint userID, byte type)
    {
        var oldType = RelationOf(player, userID);
        if (userID == player.ID || oldType == type)
            return false;
        if (oldType == Unlisted && IsListFull(player))
            return false;

        return type switch
        {
            RoleRelation.Blacklisted => true,
            RoleRelation.Friend => HasRoomForFriend(player) && AgreesWithoutRequest(userID, player),
            _ => false,
        };
    }

    /// <summary>
    /// Whether a user becomes the player's friend without being asked: each bot does, and another player if he already
    /// has this one as a friend.
    /// </summary>
    private bool AgreesWithoutRequest(uint userID, Player player)
    {
        // Null for a bot.
        var other = Hall.Accounts.Find(userID);
        return other is null || RelationOf(other, player.ID) == RoleRelation.Friend;
    }

    /// <summary>Removes a user from the player's list. A friend loses the player as a friend, too.</summary>
    private void OnRemove(Player player, CL_Cmd_DelUserRelation cmd)
    {
        var userID = cmd.dwDestRoleID;
        var oldType = RelationOf(player, userID);
        if (oldType == Unlisted)
        {
            player.Send(CMD_LC_DelUserRelation, new LC_Cmd_DelUserRelation { dwDestRoleID = userID });
            return;
        }
        TiesOf(player).Known.Remove(userID);
        Parted?.Invoke(player, userID);
        player.Send(CMD_LC_DelUserRelation, new LC_Cmd_DelUserRelation { dwDestRoleID = userID, Result = true });
        if (oldType != RoleRelation.Friend)
            return;
        if (Hall.Accounts.Find(userID) is { } other)
            RemoveFriend(other, player.ID);
    }

    /// <summary>Removes <paramref name="userID"/> from the player's friends. A blocked user stays blocked.</summary>
    private void RemoveFriend(Player player, uint userID)
    {
        if (RelationOf(player, userID) != RoleRelation.Friend)
            return;
        TiesOf(player).Known.Remove(userID);
        Parted?.Invoke(player, userID);
        player.Send(CMD_LC_DelUserRelation, new LC_Cmd_DelUserRelation { dwDestRoleID = userID, Result = true });
    }

    /// <summary>Whether the player may have one more friend. The limit grows with his VIP level.</summary>
    private bool HasRoomForFriend(Player player)
    {
        var friendCount = TiesOf(player).Known.Values.Count(static type => type == RoleRelation.Friend);
        return friendCount < Hall.Config.m_VipConfig.GetMaxFriendSum(player.Role.VipLevel);
    }

    /// <summary>Whether the player has as many friends and blocked users together as he may.</summary>
    private bool IsListFull(Player player) =>
        TiesOf(player).Known.Count >= Hall.Config.m_RelationInfo.MaxRelationSum;

    /// <summary>
    /// Sends the player a page of users who aren't in his list yet: first players who are online, then the hall's
    /// regulars. If he searches for a name, only those whose names contain it.
    /// </summary>
    private void SendProposals(Player player, CL_Cmd_QueryUserByNickName cmd)
    {
        if (!IsAllowedText(cmd.NickName, minLength: 0, LongestName))
            return;

        var playersHere = Hall.Entrance.Here.Select(static other => other.Role);
        var found = playersHere.Concat(m_People.Regulars).Where(IsWanted);
        var foundOnPage = found.Skip(cmd.Page * PageOfProposals).Take(PageOfProposals);
        tagQueryRoleInfoClient[] cards = [.. foundOnPage.Select(m_People.CardOf)];
        player.SendList(CMD_LC_QueryUserInfo, cards, (states, part) => new LC_Cmd_QueryUserInfo
        {
            Page = cmd.Page,
            States = states,
            Sum = (ushort)part.Length,
            Array = part,
        });

        bool IsWanted(tagRoleInfo role)
        {
            if (role.dwUserID == player.ID || RelationOf(player, role.dwUserID) != Unlisted)
                return false;
            if (cmd.IsOnline && !m_People.IsHere(role.dwUserID))
                return false;
            return role.NickName.Contains(cmd.NickName, StringComparison.OrdinalIgnoreCase);
        }
    }

    private sealed class Ties
    {
        public Dictionary<uint, byte> Known { get; set; } = [];

        public bool HasMetPest { get; set; }

        public int LastDay { get; set; }
    }
}
