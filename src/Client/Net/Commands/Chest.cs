/*
 * Messages for the life of a treasure chest: it appears, the player opens places in it by index,
 * and it ends, is closed or is reset. ChestOnlyID ties these commands to one chest, while
 * ChestTypeID only describes it.
 */
namespace Dorvane.Client.Net.Commands;

// Treasure chests in the fish rooms.

public sealed class ChestOnceStates
{
    [TypeInfo(0)] public byte Index;
    [TypeInfo(1)] public byte RewardID;
    [TypeInfo(2)] public byte RewardOnlyID;
}

public sealed class LC_Cmd_ActionChest : NetCmdBase
{
    [TypeInfo(0)] public bool IsReset;
    [TypeInfo(1)] public byte ChestOnlyID;
    [TypeInfo(2)] public byte ChestTypeID;
    [TypeInfo(3)] public byte ChestSum;
    [TypeInfo(4)] public byte OpenSum;

    /// <summary>
    /// A value of 30000 means 30 seconds, so divide by 1000 before showing it.
    /// </summary>
    [TypeInfo(5)]
    public uint EndSec; // milliseconds until the chest disappears, despite its name
    /// <summary>
    /// Null until it is filled, so check it before going through the opened places.
    /// </summary>
    [TypeInfo(6, bVarType: true)] public ChestOnceStates[]? ChestArray;
}

public sealed class LC_Cmd_ChestEnd : NetCmdBase
{
    [TypeInfo(0)] public byte ChestOnlyID;
}

public sealed class CL_Cmd_GetChestReward : NetCmdBase
{
    [TypeInfo(0)] public byte ChestOnlyID;
    [TypeInfo(1)] public byte ChestIndex;
}

public sealed class LC_Cmd_GetChestReward : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1)] public byte ChestOnlyID;
    [TypeInfo(2)] public ChestOnceStates ChestStates = new();
}

public sealed class CL_Cmd_CloseChest : NetCmdBase
{
    [TypeInfo(0)] public byte ChestOnlyID;
}

public sealed class LC_Cmd_ResetChest : NetCmdBase;
