using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.LocalHall.Features;

/// <summary>Players' friends and blocked users, and the requests to become friends.</summary>
internal sealed partial class Friends : Feature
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
        OnPlayer<CL_Cmd_GetUserRelation>(CMD_CL_GetUserRelation, SendAll);
        OnPlayer<CL_Cmd_AddUserRelation>(CMD_CL_AddUserRelation, OnAdd);
        OnPlayer<CL_Cmd_DelUserRelation>(CMD_CL_DelUserRelation, (player, cmd) => Part(player, cmd.dwDestRoleID));

        OnPlayer<CL_Cmd_LoadRelationRequest>(CMD_CL_LoadRelationRequest, SendWishes);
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

    private void SendAll(Player player, CL_Cmd_GetUserRelation cmd)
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

    /// <summary>Days since the player was last online; 0 for bots, and for players who haven't been yet.</summary>
    private byte DaysAway(uint userID)
    {
        var lastDay = Hall.Accounts.Find(userID)?.State<Ties>().LastDay ?? 0;
        return lastDay > 0 ? (byte)Math.Clamp(Hall.Day - lastDay, 0, LongAgo) : (byte)0;
    }

    /// <summary>
    /// Blocks a user, or makes him a friend without a request. The latter works only with bots, and with players who
    /// already have this player as a friend.
    /// </summary>
    private void OnAdd(Player player, CL_Cmd_AddUserRelation cmd)
    {
        var userID = cmd.dwDestRoleID;
        var type = cmd.bRelationType;
        var before = TieOf(player, userID);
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
        if (before != 0)
            player.Send(CMD_LC_ChangeUserRelation, new LC_Cmd_ChangeUserRelation
            {
                dwDestRoleID = userID,
                bRelationType = type,
                Result = true,
            });
        else
            player.Send(CMD_LC_AddUserRelation, new LC_Cmd_AddUserRelation { Result = true, RelationInfo = record });

        // A friend who gets blocked loses the player as a friend, too.
        if (before != RoleRelation.Friend)
            return;
        Parted?.Invoke(player, userID);
        if (Hall.Accounts.Find(userID) is { } other)
            Forget(other, player.ID);
    }

    /// <summary>Whether the player may change his relation to a user to this type without a request.</summary>
    private bool MayAdd(Player player, uint userID, byte type)
    {
        var before = TieOf(player, userID);
        if (userID == player.ID || before == type)
            return false;
        if (before == 0 && TiesOf(player).Known.Count >= Hall.Config.m_RelationInfo.MaxRelationSum)
            return false;
        if (type == RoleRelation.Blacklisted)
            return true;
        if (type != RoleRelation.Friend || !HasRoom(player))
            return false;

        var other = Hall.Accounts.Find(userID);
        return other is null || TieOf(other, player.ID) == RoleRelation.Friend;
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

    /// <summary>Whether the player may have one more friend. The limit grows with his VIP level.</summary>
    private bool HasRoom(Player player) =>
        TiesOf(player).Known.Values.Count(static type => type == RoleRelation.Friend)
        < Hall.Config.m_VipConfig.GetMaxFriendSum(player.Role.VipLevel);

    /// <summary>
    /// Sends the player a page of users who aren't in his list yet: first players who are online, then the hall's
    /// regulars. If he searches for a name, only those whose names contain it.
    /// </summary>
    private void Propose(Player player, CL_Cmd_QueryUserByNickName cmd)
    {
        if (!IsAllowedText(cmd.NickName, minLength: 0, LongestName))
            return;

        var candidates = Hall.Entrance.Here.Select(static other => other.Role).Concat(m_People.Regulars);
        var found = candidates.Where(IsWanted).Skip(cmd.Page * PageOfProposals).Take(PageOfProposals);
        tagQueryRoleInfoClient[] cards = [.. found.Select(m_People.CardOf)];
        player.SendList(CMD_LC_QueryUserInfo, cards, (states, page) => new LC_Cmd_QueryUserInfo
        {
            Page = cmd.Page,
            States = states,
            Sum = (ushort)page.Length,
            Array = page,
        });

        bool IsWanted(tagRoleInfo role) =>
            role.dwUserID != player.ID
            && TieOf(player, role.dwUserID) == 0
            && role.NickName.Contains(cmd.NickName, StringComparison.OrdinalIgnoreCase)
            && (!cmd.IsOnline || m_People.IsHere(role.dwUserID));
    }

    /// <summary>
    /// Informs players when somebody in their lists comes or goes, or changes his level, face, name or VIP level.
    /// </summary>
    private void TellNews()
    {
        var here = Hall.Entrance.Here.ToArray();
        foreach (var player in here)
            player.State<Ties>().LastDay = Hall.Day;

        // By user ID: the players who have that user in their lists.
        var listed = here.SelectMany(player => TiesOf(player).Known.Keys.Select(userID => (player, userID)));
        var playersByUser = listed.ToLookup(static pair => pair.userID, static pair => pair.player);
        foreach (var players in playersByUser)
        {
            var userID = players.Key;
            if (m_People.Find(userID) is not { } role)
                continue;
            var now = SightOf(role);
            if (m_Told.TryGetValue(userID, out var before) && before != now)
                foreach (var player in players)
                    Tell(player, userID, before, now);
            m_Told[userID] = now;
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
}
