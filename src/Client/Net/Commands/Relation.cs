/*
 * Keeps a client's list of related players up to date. The list is loaded in parts as
 * tagRoleRelationClient records, and entries are then added, deleted or given another relation
 * type. When a listed player's own data changes, a small message carries just the player's ID and
 * the new value, so the list need not be loaded again.
 */
namespace Dorvane.Client.Net.Commands;

// Friends and blocked players.

public sealed class CL_Cmd_GetUserRelation : NetCmdBase;

/// <summary>
/// Full entry for one related player. Most of its fields have a matching LC_Cmd_ChangeRelation
/// message below, whose type and length should stay in step with the field here; GameID has none.
/// </summary>
public sealed class tagRoleRelationClient
{
    [TypeInfo(0)] public uint dwDestRoleID;
    [TypeInfo(1)] public uint dwFaceID;
    [TypeInfo(2)] public ushort wLevel;
    [TypeInfo(3)] public bool bGender;

    /// <summary>
    /// Since 255 is taken by the online state, a count of days has to stay within 0 to 254: 3 means
    /// last online three days ago.
    /// </summary>
    [TypeInfo(4)]
    public byte bDiffDay; // days since the player was last online, 255 if he is online now
    [TypeInfo(5, 17)] public string DestNickName = "";

    [TypeInfo(6)]
    public byte bRelationType; // 1 for a friend, 2 for a blocked player
    [TypeInfo(7)] public byte TitleID;
    [TypeInfo(8)] public uint dwAchievementPoint;
    [TypeInfo(9, 8)] public uint[] CharmArray = [];
    [TypeInfo(10, 17)] public string IPAddress = "";
    [TypeInfo(11)] public byte VipLevel;
    [TypeInfo(12)] public bool IsInMonthCard;
    [TypeInfo(13)] public uint GameID;
}

public sealed class LC_Cmd_GetUserRelation : NetCmdBase
{
    /// <summary>
    /// A list in three parts has MsgBegin on the first, neither flag on the second and MsgEnd on
    /// the third. A list that fits in one message is both first and last part, so it needs both
    /// flags.
    /// </summary>
    [TypeInfo(0)]
    public byte States; // flags MsgBegin (first part of the list) and MsgEnd (last part)
    [TypeInfo(1)] public ushort Sum;
    [TypeInfo(2, bVarType: true)] public tagRoleRelationClient[]? Array;
}

public sealed class CL_Cmd_AddUserRelation : NetCmdBase
{
    [TypeInfo(0)] public uint dwDestRoleID;
    [TypeInfo(1)] public byte bRelationType;
}

public sealed class LC_Cmd_AddUserRelation : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    /// <summary>
    /// Created together with the command, so a record that is not null says nothing about success;
    /// Result does.
    /// </summary>
    [TypeInfo(1)] public tagRoleRelationClient RelationInfo = new();
}

public sealed class CL_Cmd_DelUserRelation : NetCmdBase
{
    [TypeInfo(0)] public uint dwDestRoleID;
}

public sealed class LC_Cmd_DelUserRelation : NetCmdBase
{
    [TypeInfo(0)] public uint dwDestRoleID;
    [TypeInfo(1)] public bool Result;
}

/// <summary>
/// Moves an existing entry to another type, with the same codes as in the record: 1 for a friend, 2
/// for a blocked player.
/// </summary>
public sealed class LC_Cmd_ChangeUserRelation : NetCmdBase
{
    [TypeInfo(0)] public uint dwDestRoleID;
    [TypeInfo(1)] public bool Result;
    [TypeInfo(2)] public byte bRelationType;
}

/// <summary>
/// Carries no day count, so going offline arrives as false here, while the record expresses the
/// same state through bDiffDay.
/// </summary>
public sealed class LC_Cmd_ChangeUserOline : NetCmdBase
{
    [TypeInfo(0)] public uint dwDestRoleID;
    [TypeInfo(1)] public bool IsOnline;
}

/// <summary>
/// From here on the player is named by dwDestUserID, whereas the record and the messages above use
/// dwDestRoleID.
/// </summary>
public sealed class LC_Cmd_ChangeRelationLevel : NetCmdBase
{
    [TypeInfo(0)] public uint dwDestUserID;
    [TypeInfo(1)] public ushort wLevel;
}

public sealed class LC_Cmd_ChangeRelationFaceID : NetCmdBase
{
    [TypeInfo(0)] public uint dwDestUserID;
    [TypeInfo(1)] public uint dwFaceID;
}

public sealed class LC_Cmd_ChangeRelationNickName : NetCmdBase
{
    [TypeInfo(0)] public uint dwDestUserID;
    [TypeInfo(1, 17)] public string cNickName = "";
}

public sealed class LC_Cmd_ChangeRelationGender : NetCmdBase
{
    [TypeInfo(0)] public uint dwDestUserID;
    [TypeInfo(1)] public bool bGender;
}

public sealed class LC_Cmd_ChangeRelationTitle : NetCmdBase
{
    [TypeInfo(0)] public uint dwDestUserID;
    [TypeInfo(1)] public byte TitleID;
}

public sealed class LC_Cmd_ChangeRelationAchievementPoint : NetCmdBase
{
    [TypeInfo(0)] public uint dwDestUserID;
    [TypeInfo(1)] public uint dwAchievementPoint;
}

/// <summary>
/// Sends the whole array of eight values, not an index with one new value.
/// </summary>
public sealed class LC_Cmd_ChangeRelationCharmValue : NetCmdBase
{
    [TypeInfo(0)] public uint dwDestUserID;
    [TypeInfo(1, 8)] public uint[] CharmArray = [];
}

public sealed class LC_Cmd_ChangeRelationIP : NetCmdBase
{
    [TypeInfo(0)] public uint dwDestUserID;
    [TypeInfo(1, 17)] public string IPAddress = "";
}

public sealed class LC_Cmd_ChangeRelationVipLevel : NetCmdBase
{
    [TypeInfo(0)] public uint dwDestUserID;
    [TypeInfo(1)] public byte VipLevel;
}

public sealed class LC_Cmd_ChangeRelationIsInMonthCard : NetCmdBase
{
    [TypeInfo(0)] public uint dwDestUserID;
    [TypeInfo(1)] public bool IsInMonthCard;
}
