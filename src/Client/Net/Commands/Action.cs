/*
 * Messages about activities, built like those for achievements: a list in parts, single entries by
 * ID, and notices when an activity is added or removed. A reward needs two IDs, because one
 * activity can have several.
 */
namespace Dorvane.Client.Net.Commands;

// Activities: events in which the player can earn several rewards.

public sealed class CL_Cmd_GetRoleActionInfo : NetCmdBase;

public sealed class tagRoleActionInfo
{
    [TypeInfo(0)] public byte ActionID;
    [TypeInfo(1)] public uint ActionValue;
    [TypeInfo(2)] public uint ActionStates;
}

public sealed class LC_Cmd_GetRoleActionInfo : NetCmdBase
{
    [TypeInfo(0)]
    public byte States; // flags MsgBegin (first part of the list) and MsgEnd (last part)
    /// <summary>
    /// Belongs to this command, which may be only one part of the list.
    /// </summary>
    [TypeInfo(1)] public ushort Sum;
    [TypeInfo(2, bVarType: true)] public tagRoleActionInfo[]? Array;
}

/// <summary>
/// ActionID picks the activity and OnceID one of the rewards in it.
/// </summary>
public sealed class CL_Cmd_GetActionReward : NetCmdBase
{
    [TypeInfo(0)] public byte ActionID;
    [TypeInfo(1)] public uint OnceID;
}

/// <summary>
/// Names the activity but not the reward, so only the request tells which OnceID was meant.
/// </summary>
public sealed class LC_Cmd_GetActionReward : NetCmdBase
{
    [TypeInfo(0)] public byte ActionID;
}

public sealed class CL_Cmd_GetOnceActionInfo : NetCmdBase
{
    [TypeInfo(0)] public byte ActionID;
}

public sealed class LC_Cmd_GetOnceActionInfo : NetCmdBase
{
    [TypeInfo(0)] public tagRoleActionInfo ActionInfo = new();
}

public sealed class LC_Cmd_JoinAction : NetCmdBase
{
    [TypeInfo(0)] public byte ActionID;
}

public sealed class LC_Cmd_DelAction : NetCmdBase
{
    [TypeInfo(0)] public byte ActionID;
}
