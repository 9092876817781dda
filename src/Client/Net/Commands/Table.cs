/*
 * Carries joining and leaving a table in a fish room, and the data of the other players there: a
 * whole record, or one changed value at a time. The classes hold only data. TypeMapping finds
 * their TypeInfo attributes by reflection and lays the fields out by number, so a changed number,
 * type or count moves the bytes of what follows. A public field without the attribute makes its
 * class impossible to send.
 */
namespace Dorvane.Client.Net.Commands;

// The players at a table in a fish room.

public sealed class CL_Cmd_JoinTable : NetCmdBase
{
    [TypeInfo(0)] public byte bTableType;
}

public sealed class LC_Cmd_JoinTableResult : NetCmdBase
{
    /// <summary>
    /// The layout is fixed, so the fields below take up their bytes even when this is false.
    /// </summary>
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1)] public byte bTableTypeID;
    [TypeInfo(2)] public byte SeatID;
    [TypeInfo(3)] public byte LauncherType;
    [TypeInfo(4)] public byte BackgroundImage;
    [TypeInfo(5)] public byte RateIndex;
    [TypeInfo(6)] public int Energy;
}

public sealed class CL_Cmd_LeaveTable : NetCmdBase;

/// <summary>
/// Nested in commands and not a command itself, so no base fields come first: 127 bytes, with
/// NickName at offset 5 and GameID at 123.
/// </summary>
public sealed class tagRemoteRoleInfo
{
    [TypeInfo(0)] public byte SeatID;
    [TypeInfo(1)] public uint dwUserID;
    /// <summary>
    /// Takes 34 bytes: a shorter name is followed by zeros, a longer one is cut after 17 code
    /// units, and reading stops at the first zero.
    /// </summary>
    [TypeInfo(2, 17)] public string NickName = "";
    [TypeInfo(3)] public ushort wLevel;
    [TypeInfo(4)] public uint dwFaceID;
    [TypeInfo(5)] public bool bGender;

    [TypeInfo(6)]
    public uint dwGlobeNum; // gold
    [TypeInfo(7, 8)] public uint[] CharmArray = [];
    [TypeInfo(8)] public uint dwAchievementPoint;
    [TypeInfo(9)] public byte TitleID;
    [TypeInfo(10, 17)] public string IPAddress = "";
    [TypeInfo(11)] public byte VipLevel;
    [TypeInfo(12)] public bool IsInMonthCard;
    [TypeInfo(13)] public uint GameID;
}

public sealed class LC_Cmd_OtherUserInfo : NetCmdBase
{
    [TypeInfo(0)] public tagRemoteRoleInfo UserInfo = new();
}

public sealed class LC_Cmd_OtherUserLeave : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
}

public sealed class LC_Cmd_MeSeatID : NetCmdBase
{
    [TypeInfo(0)] public byte SeatID;
}

/// <summary>Announces a change to another player at the table.</summary>
public abstract class TableRoleChange : NetCmdBase
{
    /// <summary>
    /// Comes before the derived class's own field, although both are numbered 0, since the
    /// numbering starts again in each class.
    /// </summary>
    [TypeInfo(0)] public uint dwDestUserID;
}

public sealed class LC_Cmd_TableChangeRoleLevel : TableRoleChange
{
    [TypeInfo(0)] public ushort wLevel;
}

public sealed class LC_Cmd_TableChangeRoleGender : TableRoleChange
{
    [TypeInfo(0)] public bool bGender;
}

public sealed class LC_Cmd_TableChangeRoleNickName : TableRoleChange
{
    [TypeInfo(0, 17)] public string NickName = "";
}

public sealed class LC_Cmd_TableChangeRoleFaceID : TableRoleChange
{
    [TypeInfo(0)] public uint dwDestFaceID;
}

public sealed class LC_Cmd_TableChangeRoleGlobe : TableRoleChange
{
    [TypeInfo(0)] public int dwGlobelSum;
}

public sealed class LC_Cmd_TableChangeRoleTitle : TableRoleChange
{
    [TypeInfo(0)] public byte TitleID;
}

public sealed class LC_Cmd_TableChangeRoleAchievementPoint : TableRoleChange
{
    [TypeInfo(0)] public uint dwAchievementPoint;
}

public sealed class LC_Cmd_TableChangeRoleCharmValue : TableRoleChange
{
    /// <summary>
    /// Replaces all eight values at once; an empty array is sent as 32 zero bytes.
    /// </summary>
    [TypeInfo(0, 8)] public uint[] CharmArray = [];
}

public sealed class LC_Cmd_TableChangeRoleIpAddress : TableRoleChange
{
    [TypeInfo(0, 17)] public string IpAddress = "";
}

public sealed class LC_Cmd_TableChangeRoleVipLevel : TableRoleChange
{
    [TypeInfo(0)] public byte VipLevel;
}

public sealed class LC_Cmd_TableChangeRoleIsInMonthCard : TableRoleChange
{
    [TypeInfo(0)] public bool IsInMonthCard;
}

public sealed class LC_Cmd_ResetOtherUserInfo : NetCmdBase
{
    [TypeInfo(0)] public tagRemoteRoleInfo UserInfo = new();
}

public sealed class LC_Cmd_LeaveTableByServer : NetCmdBase
{
    [TypeInfo(0)] public bool IsReturnLogon;
}
