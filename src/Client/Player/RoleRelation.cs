using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Player;

/// <summary>
/// The player's friends and the players he has blocked, each with the data that the hall last sent. Nobody is in both
/// lists.
/// </summary>
public sealed class RoleRelation : RoleManager
{
    public const byte Friend = 1;
    public const byte Blacklisted = 2;

    /// <summary>
    /// Special values of the days since a player was last online: <see cref="OnlineNow"/> if he is online,
    /// <see cref="LongAgo"/> as the maximum, after which days aren't counted.
    /// </summary>
    private const byte OnlineNow = 255;
    private const byte LongAgo = 250;
    private const byte LeftToday = 0;

    private readonly ServerData m_Lists = new(static () => Send(CMD_CL_GetUserRelation, new CL_Cmd_GetUserRelation()));
    private readonly OrderedDictionary<uint, RelationRole> m_FriendMap = [];
    private readonly OrderedDictionary<uint, RelationRole> m_BlackListMap = [];
    private readonly HashSet<uint> m_HaveInviteList = [];

    public RoleRelation()
    {
        On<LC_Cmd_GetUserRelation>(CMD_LC_GetUserRelation, HandleList);
        On<LC_Cmd_AddUserRelation>(CMD_LC_AddUserRelation, HandleAdd);
        On<LC_Cmd_DelUserRelation>(CMD_LC_DelUserRelation, HandleDel);
        On<LC_Cmd_ChangeUserRelation>(CMD_LC_ChangeUserRelation, HandleChange);
        HandleProfiles();
    }

    /// <summary>All friends by user ID; null until the hall has sent them. Requests them if necessary.</summary>
    public IReadOnlyDictionary<uint, RelationRole>? GetFriendMap() => m_Lists.Get() ? m_FriendMap : null;

    /// <summary>
    /// All blocked players by user ID; null until the hall has sent them. Requests them if necessary.
    /// </summary>
    public IReadOnlyDictionary<uint, RelationRole>? GetBlackMap() => m_Lists.Get() ? m_BlackListMap : null;

    /// <summary>Whether a user is a friend or blocked. False until the lists have arrived.</summary>
    public bool IsExitesRelation(uint userID) => m_Lists.Get() && QueryRelationRole(userID) is not null;

    /// <summary>
    /// Finds a friend or a blocked player in the lists as far as they have arrived; null if he isn't there.
    /// </summary>
    public RelationRole? QueryRelationRole(uint userID) =>
        m_FriendMap.GetValueOrDefault(userID) ?? m_BlackListMap.GetValueOrDefault(userID);

    public bool AddOtherRoleRelation(uint userID, byte relationType)
    {
        if (userID == Me.GetUserID())
            return Fail(UOM_Relation_AddRelation_Failed_1);
        if (MapOf(relationType)?.ContainsKey(userID) == true)
            return Fail(UOM_Relation_AddRelation_Failed_2);
        // A friend can be blocked, and a blocked player become a friend, even if the lists are full.
        var isFull = m_FriendMap.Count + m_BlackListMap.Count >= FishConfig.Instance.m_RelationInfo.MaxRelationSum;
        if (isFull && QueryRelationRole(userID) is null)
            return Fail(UOM_Relation_AddRelation_Failed_3);
        return Send(
            CMD_CL_AddUserRelation,
            new CL_Cmd_AddUserRelation { dwDestRoleID = userID, bRelationType = relationType }
        );
    }

    public bool DelRelation(uint userID) =>
        QueryRelationRole(userID) is null
            ? Fail(UOM_Relation_DelRelation_Failed_1)
            : Send(CMD_CL_DelUserRelation, new CL_Cmd_DelUserRelation { dwDestRoleID = userID });

    /// <summary>
    /// Remembers that the player has asked this user to be his friend, until he logs off or the lists are reset.
    /// </summary>
    public void AddHaveInvite(uint userID) => m_HaveInviteList.Add(userID);

    public bool IsHaveInvite(uint userID) => m_HaveInviteList.Contains(userID);

    public override void OnClear()
    {
        m_Lists.Clear();
        m_FriendMap.Clear();
        m_BlackListMap.Clear();
        m_HaveInviteList.Clear();
    }

    public override void ResetInfo()
    {
        OnClear();
        TellOfAll();
    }

    /// <summary>
    /// Adds a day to the absence of all friends and blocked players who are offline. Called when a new day begins.
    /// </summary>
    public void UpdateByDay()
    {
        var haveFriendsChanged = AddDayOfAbsence(m_FriendMap);
        if (haveFriendsChanged)
            Raise(new tagFriendLoadEvent());
        var haveBlockedChanged = AddDayOfAbsence(m_BlackListMap);
        if (haveBlockedChanged)
            Raise(new tagBlackLoadEvent());
    }

    /// <summary>Registers the handlers for changes in the data of a friend or a blocked player.</summary>
    private void HandleProfiles()
    {
        On<LC_Cmd_ChangeUserOline>(CMD_LC_RoleChangeOnline, cmd =>
            Change(cmd.dwDestRoleID, role => role.SetLeaveOnlineDay(cmd.IsOnline ? OnlineNow : LeftToday))
        );
        On<LC_Cmd_ChangeRelationLevel>(CMD_LC_ChangeRelationLevel, cmd =>
            Change(cmd.dwDestUserID, role => role.SetLevel(cmd.wLevel))
        );
        On<LC_Cmd_ChangeRelationFaceID>(CMD_LC_ChangeRelationFaceID, cmd =>
            Change(cmd.dwDestUserID, role => role.SetFaceID(cmd.dwFaceID))
        );
        On<LC_Cmd_ChangeRelationNickName>(CMD_LC_ChangeRelationNickName, cmd =>
            Change(cmd.dwDestUserID, role => role.SetNickName(cmd.cNickName))
        );
        On<LC_Cmd_ChangeRelationGender>(CMD_LC_ChangeRelationGender, cmd =>
            Change(cmd.dwDestUserID, role => role.SetGender(cmd.bGender))
        );
        On<LC_Cmd_ChangeRelationTitle>(CMD_LC_ChangeRelationTitle, cmd =>
            Change(cmd.dwDestUserID, role => role.SetTitleID(cmd.TitleID))
        );
        On<LC_Cmd_ChangeRelationAchievementPoint>(CMD_LC_ChangeRelationAchievementPoint, cmd =>
            Change(cmd.dwDestUserID, role => role.SetAchievementPoint(cmd.dwAchievementPoint))
        );
        On<LC_Cmd_ChangeRelationCharmValue>(CMD_LC_ChangeRelationCharmValue, cmd =>
            Change(cmd.dwDestUserID, role => role.SetCharmInfo(cmd.CharmArray))
        );
        On<LC_Cmd_ChangeRelationIP>(CMD_LC_ChangeRelationIP, cmd =>
            Change(cmd.dwDestUserID, role => role.SetIPAddress(cmd.IPAddress))
        );
        On<LC_Cmd_ChangeRelationVipLevel>(CMD_LC_ChangeRelationVipLevel, cmd =>
            Change(cmd.dwDestUserID, role => role.SetVipLevel(cmd.VipLevel))
        );
        On<LC_Cmd_ChangeRelationIsInMonthCard>(CMD_LC_ChangeRelationIsInMonthCard, cmd =>
            Change(cmd.dwDestUserID, role => role.SetIsInMonthCard(cmd.IsInMonthCard))
        );
    }

    /// <summary>
    /// Adds a day to the absence of everybody in a list who is offline. Returns true if that has changed anything.
    /// </summary>
    private static bool AddDayOfAbsence(OrderedDictionary<uint, RelationRole> map)
    {
        var hasChanged = false;
        foreach (var role in map.Values.Where(static role => role.GetLeaveOnlineDay() < LongAgo))
        {
            role.SetLeaveOnlineDay((byte)(role.GetLeaveOnlineDay() + 1));
            hasChanged = true;
        }
        return hasChanged;
    }

    private static void TellOfAll()
    {
        Raise(new tagFriendLoadEvent());
        Raise(new tagBlackLoadEvent());
    }

    private OrderedDictionary<uint, RelationRole>? MapOf(byte type) =>
        type switch
        {
            Friend => m_FriendMap,
            Blacklisted => m_BlackListMap,
            _ => null,
        };

    private void HandleList(LC_Cmd_GetUserRelation cmd)
    {
        m_Lists.GoOn();
        if ((cmd.States & FishDataInfo.MsgBegin) != 0)
        {
            m_FriendMap.Clear();
            m_BlackListMap.Clear();
        }
        // A player may have changed from one list to the other between two pages: the last record counts.
        foreach (var record in cmd.Array ?? [])
            if (MapOf(record.bRelationType) is { } map)
            {
                Remove(record.dwDestRoleID, except: map);
                map[record.dwDestRoleID] = new(record);
            }
        if ((cmd.States & FishDataInfo.MsgEnd) == 0)
            return;
        m_Lists.Complete();
        TellOfAll();
    }

    private void HandleAdd(LC_Cmd_AddUserRelation cmd)
    {
        Tell(cmd.Result ? UOM_Relation_AddRelation_Sucess : UOM_Relation_AddRelation_Failed_4);
        if (!cmd.Result)
            return;
        var userID = cmd.RelationInfo.dwDestRoleID;
        var type = cmd.RelationInfo.bRelationType;
        if (MapOf(type) is not { } map)
            return;
        var endedType = Remove(userID, except: map);
        TellOfEnd(userID, endedType);
        map[userID] = new(cmd.RelationInfo);
        Raise(type == Friend ? new tagFriendAddEvent(userID) : new tagBlackAddEvent(userID));
    }

    private void HandleDel(LC_Cmd_DelUserRelation cmd)
    {
        Tell(cmd.Result ? UOM_Relation_DelRelation_Sucess : UOM_Relation_DelRelation_Failed_2);
        if (!cmd.Result)
            return;
        var endedType = Remove(cmd.dwDestRoleID);
        TellOfEnd(cmd.dwDestRoleID, endedType);
    }

    private void HandleChange(LC_Cmd_ChangeUserRelation cmd)
    {
        Tell(cmd.Result ? UOM_Relation_ChangeRelation_Sucess : UOM_Relation_ChangeRelation_Failed_1);
        if (!cmd.Result)
            return;
        var userID = cmd.dwDestRoleID;
        if (MapOf(cmd.bRelationType) is not { } map)
            return;
        if (map.ContainsKey(userID))
            return;
        if (QueryRelationRole(userID) is not { } role)
            return;
        Remove(userID);
        role.SetRelationType(cmd.bRelationType);
        map[userID] = role;

        // The player has moved from one list to the other, so the end of the other relation is announced, too. In both
        // directions, the change in the list of friends comes first.
        var isBlocked = map == m_BlackListMap;
        if (isBlocked)
        {
            TellOfEnd(userID, Friend);
            Raise(new tagBlackAddEvent(userID));
        }
        else
        {
            Raise(new tagFriendAddEvent(userID));
            TellOfEnd(userID, Blacklisted);
        }
    }

    /// <summary>Changes the data of a friend or a blocked player. Other users are ignored.</summary>
    private void Change(uint userID, Action<RelationRole> change)
    {
        if (QueryRelationRole(userID) is not { } role)
            return;
        change(role);
        Raise(m_FriendMap.ContainsKey(userID) ? new tagFriendChangeEvent(userID) : new tagBlackChangeEvent(userID));
    }

    /// <returns>The relation that has ended, <see cref="Friend"/> or <see cref="Blacklisted"/>; 0 if there was
    /// none.</returns>
    private byte Remove(uint userID, OrderedDictionary<uint, RelationRole>? except = null)
    {
        if (except != m_FriendMap)
        {
            var wasFriend = m_FriendMap.Remove(userID);
            if (wasFriend)
                return Friend;
        }
        if (except != m_BlackListMap)
        {
            var wasBlocked = m_BlackListMap.Remove(userID);
            if (wasBlocked)
                return Blacklisted;
        }
        return 0;
    }

    private static void TellOfEnd(uint userID, byte type)
    {
        // Deletes the former friend's new messages: no window could show them any more.
        if (type == Friend)
            Player.RoleChar.Take(userID);
        if (type != 0)
            Raise(type == Friend ? new tagFriendDelEvent(userID) : new tagBlackDelEvent(userID));
    }
}
