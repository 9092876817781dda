/*
 * Carries the contest traffic: signing up, joining, topping up contest gold, rank changes, resets
 * and the final result. Signing up and joining report success and failure through two different
 * classes, so the command ID is the outcome, while a reset has one reply with a Result flag.
 * tagRoleMonthInfo is the player's contest state, sent on joining and again in
 * LC_Cmd_ResetRoleMonthInfo; LC_Cmd_UserChangeIndex and LC_Cmd_SetRoleMonthInfo carry only parts
 * of it.
 */
namespace Dorvane.Client.Net.Commands;

// Contests.

public sealed class CL_Cmd_SignUpMonth : NetCmdBase
{
    [TypeInfo(0)] public byte MonthID;
}

public sealed class LC_Cmd_SignUpMonthSucess : NetCmdBase
{
    [TypeInfo(0)] public byte MonthID;
}

public sealed class LC_Cmd_SignUpMonthFiled : NetCmdBase
{
    [TypeInfo(0)] public byte MonthID;
}

public sealed class CL_Cmd_JoinMonth : NetCmdBase
{
    [TypeInfo(0)] public byte MonthID;
}

public sealed class tagRoleMonthInfo
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public uint dwIndex;
    [TypeInfo(2)] public byte bMonthID;

    [TypeInfo(3)]
    public uint dwMonthGlobel; // gold for use in the contest
    [TypeInfo(4)] public uint dwMonthScore;

    [TypeInfo(5)]
    public byte wUserAddGlobelNum; // number of times that the player has topped up this gold
    [TypeInfo(6)] public uint SkillSum;
}

public sealed class LC_Cmd_JoinMonthSucess : NetCmdBase
{
    [TypeInfo(0)] public tagRoleMonthInfo MonthInfo = new();
}

/// <summary>
/// Has no fields, so it consists of the 4-byte header alone and doesn't tell which contest it is
/// about. A caller that needs the ID must remember the one it sent in CL_Cmd_JoinMonth.
/// </summary>
public sealed class LC_Cmd_JoinMonthFiled : NetCmdBase;

public sealed class CL_Cmd_ChangeUserAddMonthGlobelNum : NetCmdBase;

/// <summary>
/// Names the player but carries neither the new count nor the gold.
/// </summary>
public sealed class LC_Cmd_ChangeUserAddMonthGlobelNum : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
}

public sealed class LC_Cmd_UserChangeIndex : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public uint dwIndex;
    [TypeInfo(2)] public uint dwUpperSocre;
}

public sealed class LC_Cmd_UserMonthEnd : NetCmdBase
{
    [TypeInfo(0)] public byte MonthID;
    [TypeInfo(1)] public uint MonthIndex;
    [TypeInfo(2)] public uint MonthScores;
    [TypeInfo(3)] public uint VipScores;
}

public sealed class CL_Cmd_LoadRoleSignUpInfo : NetCmdBase;

public sealed class LC_Cmd_LoadRoleSignUpInfo : NetCmdBase
{
    [TypeInfo(0)]
    public byte States; // flags MsgBegin (first part of the list) and MsgEnd (last part)
    [TypeInfo(1)] public ushort Sum;
    /// <summary>
    /// The elements are single bytes, so any number of remaining bytes passes the divisibility
    /// check in NetCmdHelper.ByteToCmd.
    /// </summary>
    [TypeInfo(2, bVarType: true)] public byte[]? Array;
}

public sealed class tagMonthRoleSum
{
    [TypeInfo(0)] public byte MonthID;
    [TypeInfo(1)] public ushort MonthUserSum;
}

public sealed class LC_Cmd_GetMonthRoleSum : NetCmdBase
{
    [TypeInfo(0)] public byte States;
    [TypeInfo(1)] public ushort Sum;
    [TypeInfo(2, bVarType: true)] public tagMonthRoleSum[]? Array;
}

public sealed class CL_Cmd_ResetMonthInfo : NetCmdBase
{
    [TypeInfo(0)] public byte MonthID;
}

public sealed class LC_Cmd_ResetMonthInfo : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public byte MonthID;
    [TypeInfo(2)] public bool Result;
}

public sealed class LC_Cmd_SetRoleMonthInfo : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public byte MonthID;
    /// <summary>
    /// Signed here, while tagRoleMonthInfo keeps score and gold as uint, so copying needs a cast;
    /// in an unchecked one, -1 becomes 4294967295.
    /// </summary>
    [TypeInfo(2)] public int MonthSocre;
    [TypeInfo(3)] public int MonthGlobel;
}

public sealed class LC_Cmd_ResetRoleMonthInfo : NetCmdBase
{
    [TypeInfo(0)] public tagRoleMonthInfo MonthInfo = new();
}

public sealed class tagMonthRoleInfo
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public uint Index;
    [TypeInfo(2, 17)] public string NickName = "";
    [TypeInfo(3)] public uint Score;
    [TypeInfo(4)] public uint VipScore;
    [TypeInfo(5)] public uint FaceID;
}

public sealed class LC_Cmd_MonthList : NetCmdBase
{
    [TypeInfo(0)] public byte MonthID;
    /// <summary>
    /// The list has a fixed length of 4 and no count beside it. Before it is filled it is empty,
    /// not null.
    /// </summary>
    [TypeInfo(1, 4)] public tagMonthRoleInfo[] MonthInfo = [];
}
