/*
 * Carries the player's tasks: the list, single entries, notices about one task, and the collection
 * of rewards, along with two share commands. Requests and notices refer to a task by its one-byte
 * TaskID. The list can span several commands, so the receiver gathers entries until States marks
 * the last part.
 */
namespace Dorvane.Client.Net.Commands;

// Tasks.

public sealed class CL_Cmd_GetRoleTaskInfo : NetCmdBase;

public sealed class tagRoleTaskInfo
{
    [TypeInfo(0)] public byte TaskID;
    [TypeInfo(1)] public uint TaskValue;
}

public sealed class LC_Cmd_GetRoleTaskInfo : NetCmdBase
{
    [TypeInfo(0)]
    public byte States; // flags MsgBegin (first part of the list) and MsgEnd (last part)
    [TypeInfo(1)] public ushort Sum;
    /// <summary>
    /// Must stay the last field, since it takes the rest of the command. Its length comes from the
    /// bytes left, not from Sum: 15 bytes give three entries of 5 bytes, and no bytes give null.
    /// </summary>
    [TypeInfo(2, bVarType: true)] public tagRoleTaskInfo[]? Array;
}

public sealed class LC_Cmd_TaskAllEventFinish : NetCmdBase
{
    [TypeInfo(0)] public byte TaskID;
}

public sealed class CL_Cmd_GetTaskReward : NetCmdBase
{
    [TypeInfo(0)] public byte TaskID;
}

public sealed class LC_Cmd_GetTaskReward : NetCmdBase
{
    [TypeInfo(0)] public byte TaskID;
}

public sealed class CL_Cmd_GetOnceTaskInfo : NetCmdBase
{
    [TypeInfo(0)] public byte TaskID;
}

public sealed class LC_Cmd_GetOnceTaskInfo : NetCmdBase
{
    [TypeInfo(0)] public tagRoleTaskInfo TaskInfo = new();
}

public sealed class LC_Cmd_JoinTask : NetCmdBase
{
    [TypeInfo(0)] public byte TaskID;
}

public sealed class LC_Cmd_ClearTask : NetCmdBase;

public sealed class LC_Cmd_DelTask : NetCmdBase
{
    [TypeInfo(0)] public byte TaskID;
}

public sealed class CL_Pkt_WeiXinShare : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
}

public sealed class CL_Pkt_WeiXinGameShare : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public uint dwWinGold;
}
