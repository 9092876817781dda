/*
 * Lets a client look up players by nickname, user ID or game ID. The replies carry
 * tagQueryRoleInfoClient records, either as a list that may span several messages or as a single
 * record. The classes hold data only: TypeInfo numbers the fields from 0 and gives a length for
 * strings and for CharmArray.
 */
namespace Dorvane.Client.Net.Commands;

// Search for players.

public sealed class CL_Cmd_QueryUserByNickName : NetCmdBase
{
    [TypeInfo(0, 17)] public string NickName = "";
    [TypeInfo(1)] public byte Page;
    [TypeInfo(2)] public bool IsOnline;
}

public sealed class CL_Cmd_QueryUserByUserID : NetCmdBase
{
    [TypeInfo(0)] public uint dwDestUserID;
}

public sealed class CL_Cmd_QueryUserByGameID : NetCmdBase
{
    [TypeInfo(0)] public uint GameID;
}

/// <summary>
/// Both replies use this record, so a changed field type, number or length changes the content of
/// both.
/// </summary>
public sealed class tagQueryRoleInfoClient
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1, 17)] public string NickName = "";
    [TypeInfo(2)] public ushort wLevel;
    [TypeInfo(3)] public uint dwFaceID;
    [TypeInfo(4)] public bool bGender;
    [TypeInfo(5)] public bool bIsOnline;
    [TypeInfo(6)] public uint dwAchievementPoint;
    [TypeInfo(7)] public byte TitleID;
    [TypeInfo(8, 8)] public uint[] CharmArray = [];
    [TypeInfo(9, 17)] public string IPAddress = "";
    [TypeInfo(10)] public byte VipLevel;
    [TypeInfo(11)] public bool IsInMonthCard;
    [TypeInfo(12)] public uint GameID;
}

public sealed class LC_Cmd_QueryUserInfo : NetCmdBase
{
    [TypeInfo(0)] public ushort Page;

    [TypeInfo(1)]
    public byte States; // flags MsgBegin (first part of the list) and MsgEnd (last part)
    [TypeInfo(2)] public ushort Sum;
    /// <summary>
    /// Starts as null, not as an empty array like CharmArray, so a reader has to allow for null.
    /// </summary>
    [TypeInfo(3, bVarType: true)] public tagQueryRoleInfoClient[]? Array;
}

public sealed class LC_Cmd_QueryUserOnce : NetCmdBase
{
    [TypeInfo(0)] public tagQueryRoleInfoClient RoleInfo = new();
}
