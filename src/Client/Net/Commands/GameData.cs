/*
 * Fetches the player's statistics in one exchange: the empty CL_Cmd_GetGameData asks, and
 * LC_Cmd_GendGameData brings the whole tagRoleGameData.
 */
namespace Dorvane.Client.Net.Commands;

// The player's statistics.

public sealed class CL_Cmd_GetGameData : NetCmdBase;

/// <summary>
/// The numbers in TypeInfo fix the order of the fields, so a field put in the middle would shift
/// the later ones and both ends would have to change together.
/// </summary>
public sealed class tagRoleGameData
{
    [TypeInfo(0)] public uint RoleMonthSigupSum;
    [TypeInfo(1)] public uint RoleMonthRewardSum;
    [TypeInfo(2)] public uint RoleMonthFirstSum;
    [TypeInfo(3)] public uint RoleMonthSecondSum;
    [TypeInfo(4)] public uint RoleMonthThreeSum;
    [TypeInfo(5)] public uint RoleCatchFishTotalSum;
    [TypeInfo(6)] public uint RoleGetGlobelSum;
    [TypeInfo(7)] public uint NonMonthGameSec;
    [TypeInfo(8)] public uint TotalGameSec;
    /// <summary>
    /// The six CatchFishSum fields don't follow the order of the numbers in their names, so match
    /// them by name and not by position.
    /// </summary>
    [TypeInfo(9)] public uint CatchFishSum_9;
    [TypeInfo(10)] public uint CatchFishSum_18;
    [TypeInfo(11)] public uint CatchFishSum_20;
    [TypeInfo(12)] public uint CatchFishSum_1;
    [TypeInfo(13)] public uint CatchFishSum_3;
    [TypeInfo(14)] public uint CatchFishSum_19;
    [TypeInfo(15)] public uint MaxCombSum;
    [TypeInfo(16)] public long iWinGoldHistory;
    /// <summary>
    /// Signed, unlike the counters above, so a loss can be sent as a negative number.
    /// </summary>
    [TypeInfo(17)] public int iWinGoldLastday;
    [TypeInfo(18)] public int iLuckyLastday;
    [TypeInfo(19)] public long iLastdayTime;
    [TypeInfo(20)] public long nGlobelConsume;
    [TypeInfo(21)] public long nGlobelTax;
    [TypeInfo(22)] public long nConsumeReward;
    [TypeInfo(23)] public long nConsumeRewardUsed;
    [TypeInfo(24)] public long tConsumeRewardUsedTime;
    [TypeInfo(25)] public long nGlobelWinOrLost;
}

public sealed class LC_Cmd_GendGameData : NetCmdBase
{
    [TypeInfo(0)] public tagRoleGameData GameData = new();
}
