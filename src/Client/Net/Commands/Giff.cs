/*
 * Lists, sends and collects the gifts that friends give each other. The list commands may arrive
 * in several parts, which the receiver joins by the flags in States, while LC_Cmd_AddBeRoleGiff
 * brings a single new gift with the same tagGiffClientInfo. Collecting works for one gift by its
 * GiffID or for all at once, and the answers name the gifts concerned.
 */
namespace Dorvane.Client.Net.Commands;

// Daily gifts between friends.

public sealed class CL_Cmd_GetRoleGiff : NetCmdBase;

public sealed class tagGiffClientInfo
{
    [TypeInfo(0)] public uint OnlyID;
    [TypeInfo(1)] public uint dwUserID;
    [TypeInfo(2)] public uint dwFaceID;
    [TypeInfo(3, 17)] public string NickName = "";

    /// <summary>
    /// One byte, so it can't tell more than 255 days.
    /// </summary>
    [TypeInfo(4)]
    public byte DiffTime; // days since it was sent
}

public sealed class LC_Cmd_GetRoleGiff : NetCmdBase
{
    /// <summary>
    /// A list in three parts has the values 1, 0 and 2; one that fits into a single command has 1 +
    /// 2 = 3. The old list is cleared at MsgBegin, and the new one is complete only at MsgEnd.
    /// </summary>
    [TypeInfo(0)]
    public byte States; // flags MsgBegin (first part of the list) and MsgEnd (last part)
    [TypeInfo(1)] public ushort Sum;
    [TypeInfo(2, bVarType: true)] public tagGiffClientInfo[]? Array;
}

public sealed class CL_Cmd_GetRoleGiffReward : NetCmdBase
{
    [TypeInfo(0)] public uint GiffID;
}

public sealed class LC_Cmd_GetRoleGiffReward : NetCmdBase
{
    [TypeInfo(0)] public uint GiffID;
}

public sealed class CL_Cmd_GetAllRoleGiffReward : NetCmdBase;

public sealed class LC_Cmd_GetAllRoleGiffReward : NetCmdBase
{
    [TypeInfo(0)] public byte States;
    [TypeInfo(1)] public ushort Sum;
    [TypeInfo(2, bVarType: true)] public uint[]? Array;
}

public sealed class CL_Cmd_GetRoleNowDaySendGiff : NetCmdBase;

public sealed class tagNowDaySendGiffInfo
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public byte SendSum;
}

public sealed class LC_Cmd_GetRoleNowDaySendGiff : NetCmdBase
{
    [TypeInfo(0)] public byte States;
    [TypeInfo(1)] public ushort Sum;
    [TypeInfo(2, bVarType: true)] public tagNowDaySendGiffInfo[]? Array;
}

public sealed class LC_Cmd_DelRoleGiff : NetCmdBase
{
    [TypeInfo(0)] public byte States;
    [TypeInfo(1)] public ushort Sum;
    [TypeInfo(2, bVarType: true)] public uint[]? Array;
}

public sealed class CL_Cmd_AddRoleGiff : NetCmdBase
{
    [TypeInfo(0)] public uint dwDestUserID;
}

/// <summary>
/// Repeats the recipient, so the answer can be matched to its request when several gifts are under
/// way.
/// </summary>
public sealed class LC_Cmd_AddRoleGiffResult : NetCmdBase
{
    [TypeInfo(0)] public uint dwDestUserID;
    [TypeInfo(1)] public bool Result;
}

public sealed class LC_Cmd_AddBeRoleGiff : NetCmdBase
{
    [TypeInfo(0)] public tagGiffClientInfo GiffInfo = new();
}
