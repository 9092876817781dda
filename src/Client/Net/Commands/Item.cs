/*
 * Keeps the player's bag in step with the server and lets items be used or given away. The bag
 * first comes as a list in parts, and single add, delete and change commands then update it. Those
 * updates find an entry by ItemOnlyID.
 */
namespace Dorvane.Client.Net.Commands;

// Items in the player's bag.

public sealed class CL_Cmd_GetUserItem : NetCmdBase;

/// <summary>
/// ItemOnlyID names this one entry in the bag and ItemID the kind of item. LC_Cmd_DelUserItem and
/// LC_Cmd_ChangeUserItem carry only the first, so the bag has to be searched by it.
/// </summary>
public sealed class tagItemInfo
{
    [TypeInfo(0)] public uint ItemOnlyID;
    [TypeInfo(1)] public uint ItemID;
    [TypeInfo(2)] public uint ItemSum;

    /// <summary>
    /// Test for 0 before comparing with the clock; otherwise an item without an end would count as
    /// expired since 1970.
    /// </summary>
    [TypeInfo(3)]
    public long EndTime; // seconds since 1970, 0 if it never expires
}

public sealed class LC_Cmd_GetUserItem : NetCmdBase
{
    [TypeInfo(0)]
    public byte States; // flags MsgBegin (first part of the list) and MsgEnd (last part)
    [TypeInfo(1)] public ushort Sum;
    [TypeInfo(2, bVarType: true)] public tagItemInfo[]? Array;
}

public sealed class LC_Cmd_AddUserItem : NetCmdBase
{
    [TypeInfo(0)] public tagItemInfo ItemInfo = new();
}

public sealed class LC_Cmd_DelUserItem : NetCmdBase
{
    [TypeInfo(0)] public uint ItemOnlyID;
}

public sealed class LC_Cmd_ChangeUserItem : NetCmdBase
{
    [TypeInfo(0)] public uint ItemOnlyID;
    [TypeInfo(1)] public uint ItemSum;
}

public sealed class CL_Cmd_OnUseItem : NetCmdBase
{
    [TypeInfo(0)] public uint ItemOnlyID;
    [TypeInfo(1)] public uint ItemID;
    [TypeInfo(2)] public uint ItemSum;
}

public sealed class LC_Cmd_OnUseItem : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1)] public uint ItemOnlyID;
    [TypeInfo(2)] public uint ItemID;
    [TypeInfo(3)] public uint ItemSum;
}

public sealed class CL_Cmd_OnAcceptItem : NetCmdBase
{
    [TypeInfo(0)] public uint dwID;
    [TypeInfo(1)] public uint ItemOnlyID;
    [TypeInfo(2)] public uint ItemID;
    [TypeInfo(3)] public uint ItemSum;

    /// <summary>
    /// Both kinds of ID are plain uint values, so a wrong flag would send the item to another
    /// player or to nobody. The answer names the recipient by user ID in either case.
    /// </summary>
    [TypeInfo(4)]
    public bool GameIDorUserID; // true if dwID is a game ID, which other players see; false if it is a user ID
}

public sealed class LC_Cmd_OnAcceptItem : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1)] public uint dwDestUserID;
    [TypeInfo(2)] public uint ItemOnlyID;
    [TypeInfo(3)] public uint ItemID;
    [TypeInfo(4)] public uint ItemSum;
}

public sealed class CL_Pkt_SendGoldBean : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public uint dwRecvUserID;
    [TypeInfo(2)] public uint dwItemID;
    [TypeInfo(3)] public uint dwItemNum;
    [TypeInfo(4)] public byte byVipLevel;
    /// <summary>
    /// MAX_NICKNAME (16) units and the closing zero.
    /// </summary>
    [TypeInfo(5, 17)] public string szRecvNickName = "";
}

public sealed class LC_Pkt_SendGoldBean : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
    [TypeInfo(1)] public uint dwItemNum;
    [TypeInfo(2)] public byte byResult;
}
