/*
 * Messages for giving charm items to another player: the request, its result, and a notice that
 * names giver, receiver, item and number.
 */
namespace Dorvane.Client.Net.Commands;

// Charm gifts between players.

public sealed class CL_Cmd_ChangeOtherUserCharm : NetCmdBase
{
    [TypeInfo(0)] public uint dwDestUserID;
    [TypeInfo(1)] public byte CharmIndex;
    [TypeInfo(2)] public uint ItemSum;
}

public sealed class LC_Cmd_ChangeRoleCharmResult : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1)] public uint dwDestUserID;
    /// <summary>
    /// Signed, in spite of its prefix, while the charm value in BrollaRoleInfo is unsigned.
    /// </summary>
    [TypeInfo(2)] public int dwDestUserCharmValue;
}

public sealed class LC_Cmd_TableRoleCharmInfo : NetCmdBase
{
    [TypeInfo(0)] public uint SrcUserID;
    [TypeInfo(1)] public uint DestUserID;
    [TypeInfo(2)] public byte CharmIndex;
    [TypeInfo(3)] public uint ItemSum;
}
