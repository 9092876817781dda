/*
 * Messages for signing in today or for another day of the choice of the player; both replies name
 * a day's and a month's reward.
 */
namespace Dorvane.Client.Net.Commands;

// The daily sign-in.

public sealed class CL_Cmd_CheckNowDay : NetCmdBase;

public sealed class LC_Cmd_CheckNowDay : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1)] public ushort DayRewardID;
    /// <summary>
    /// A number and not a bool, in spite of its prefix.
    /// </summary>
    [TypeInfo(2)] public byte bMultiple;
    [TypeInfo(3)] public ushort MonthRewardID;
}

public sealed class CL_Cmd_CheckOtherDay : NetCmdBase
{
    [TypeInfo(0)] public byte Day;
}

public sealed class LC_Cmd_CheckOtherDay : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1)] public byte Day;
    [TypeInfo(2)] public ushort DayRewardID;
    [TypeInfo(3)] public byte bMultiple;
    [TypeInfo(4)] public ushort MonthRewardID;
}
