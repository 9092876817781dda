/*
 * Messages for chat between friends. All stored messages, or those with one user, are loaded as
 * lists that may come in parts; a new message travels as a single entry of the same type.
 */
namespace Dorvane.Client.Net.Commands;

// Chat between friends.

public sealed class CL_Cmd_LoadAllCharInfo : NetCmdBase;

/// <summary>
/// Names both sender and receiver, so one type serves both directions of a conversation.
/// </summary>
public sealed class tagRoleCharInfo
{
    [TypeInfo(0)] public uint SrcUserID;
    [TypeInfo(1)] public uint DestUserID;
    [TypeInfo(2, 33)] public string MessageInfo = "";
    [TypeInfo(3)] public long LogTime;
}

public sealed class LC_Cmd_LoadAllCharInfo : NetCmdBase
{
    [TypeInfo(0)]
    public byte States; // flags MsgBegin (first part of the list) and MsgEnd (last part)
    [TypeInfo(1)] public ushort Sum;
    [TypeInfo(2, bVarType: true)] public tagRoleCharInfo[]? Array;
}

public sealed class CL_Cmd_LoadCharListByUserID : NetCmdBase
{
    [TypeInfo(0)] public uint SrcUserID;
}

public sealed class LC_Cmd_LoadCharListByUserID : NetCmdBase
{
    [TypeInfo(0)] public uint SrcUserID;
    /// <summary>
    /// The same flags as in LC_Cmd_LoadAllCharInfo: start the list anew at MsgBegin and treat it as
    /// complete only at MsgEnd.
    /// </summary>
    [TypeInfo(1)] public byte States;
    [TypeInfo(2)] public ushort Sum;
    [TypeInfo(3, bVarType: true)] public tagRoleCharInfo[]? Array;
}

public sealed class CL_Cmd_SendCharInfo : NetCmdBase
{
    [TypeInfo(0)] public tagRoleCharInfo MessageInfo = new();
}

public sealed class LC_Cmd_SendCharInfo : NetCmdBase
{
    [TypeInfo(0)] public tagRoleCharInfo MessageInfo = new();
}
