/*
 * Messages of the Animal Wheel table, with twelve bet areas and 24 lights. The reply to joining
 * gives the whole state, including the wheel and its rates; LC_Cmd_DialTableJoinBegin replaces
 * these two for each new round, and LC_Cmd_DialTableJoinEnd brings the result. Seats, queue and
 * banker work through the Banker base types, as in the other games with a banker.
 */
namespace Dorvane.Client.Net.Commands;

// Animal Wheel. "Globel" is gold, and the "write list" is the queue of players who want to be the banker.

public sealed class CL_Cmd_DialRoleJoinTable : NetCmdBase;

/// <summary>
/// Has the same fields in the same order as BrollaRoleInfo, but is a type of its own, which the
/// generic base commands take as their T.
/// </summary>
public sealed class DialRoleInfo : BankerRoleInfo
{
    [TypeInfo(0)] public uint dwGameID;
    [TypeInfo(1)] public uint dwCharmValue;
    [TypeInfo(2)] public uint dwCurrencySum;
    [TypeInfo(3)] public byte byVipLevel;

    /// <summary>
    /// Forwards to the field that is sent, which must keep the highest number in this class for the
    /// level to go last.
    /// </summary>
    public override byte VipLevel
    {
        get => byVipLevel;
        set => byVipLevel = value;
    }
}

public sealed class LC_Cmd_DialRoleJoinTable : BankerJoinReply
{
    [TypeInfo(0, 12)]
    public ulong[] TableBetAreaGlobel = []; // total bets of all players

    /// <summary>
    /// The index is the light and the value its kind. Dividing the value by 4 gives the colour: 6 /
    /// 4 is 1, so yellow.
    /// </summary>
    [TypeInfo(1, 24)]
    public byte[] TableAreaData = []; // colour of each light on the wheel: 0 to 3 red, 4 to 7 yellow, 8 to 11 green

    /// <summary>
    /// Twelve rates for the twelve bet areas, not one for each of the 24 lights.
    /// </summary>
    [TypeInfo(2, 12)]
    public byte[] TableAreaDataRate = []; // payout as a multiple of the bet
    [TypeInfo(3)] public DialRoleInfo TableBankerInfo = new();

    [TypeInfo(4)]
    public byte TableBankerUseGameSum; // rounds that the current banker has played
    [TypeInfo(5, 8)] public DialRoleInfo[] TableWriteBankerList = [];
    [TypeInfo(6, 8)] public DialRoleInfo[] VipSeatList = [];

    [TypeInfo(7)]
    public byte TableGameSum; // number of rounds in TableResultLog

    /// <summary>
    /// Room for 32 / 4 = 8 rounds.
    /// </summary>
    [TypeInfo(8)]
    public uint TableResultLog; // 4 bits for each round
    /// <summary>
    /// Two bytes here, but one byte in Speed Race, so the two can't share a layout.
    /// </summary>
    [TypeInfo(9)] public ushort TableResultIndex;
}

public sealed class CL_Cmd_DialRoleLeaveTable : NetCmdBase;

public sealed class CL_Cmd_DialRoleBetGlobel : BankerBetRequest;

public sealed class LC_Cmd_DialRoleBetGlobel : BankerBetReply;

public sealed class CL_Cmd_DialGetBankerList : NetCmdBase;

public sealed class LC_Cmd_DialGetBankerList : BankerQueueReply<DialRoleInfo>;

public sealed class LC_Cmd_DialBankerListChange : NetCmdBase;

public sealed class LC_Cmd_DialBankerUserChange : BankerUserChange<DialRoleInfo>;

/// <summary>
/// Wheel and rates can differ from round to round. The reply to joining has both as well, so a
/// player who enters during a round can see them at once.
/// </summary>
public sealed class LC_Cmd_DialTableJoinBegin : NetCmdBase
{
    [TypeInfo(0, 24)] public byte[] TableAreaData = [];
    [TypeInfo(1, 12)] public byte[] TableAreaDataRate = [];
}

/// <summary>
/// Carries the totals of all twelve areas, whichever of them changed.
/// </summary>
public sealed class LC_Cmd_DialTableUpdate : NetCmdBase
{
    [TypeInfo(0, 12)] public ulong[] TableBetAreaGlobel = [];
}

public sealed class DialUserGlobelInfo : BankerGlobelInfo;

/// <summary>
/// The only one of the three round results with WinOrLost beside AddGlobelSum. Both are signed, so
/// they can hold losses.
/// </summary>
public sealed class LC_Cmd_DialTableJoinEnd : NetCmdBase
{
    [TypeInfo(0)] public long AddGlobelSum;
    [TypeInfo(1)] public long WinOrLost;
    [TypeInfo(2, 12)] public ulong[] TableBetAreaGlobel = [];
    [TypeInfo(3)] public ushort TableResultIndex;
    [TypeInfo(4)] public byte TableGameSum;
    [TypeInfo(5)] public uint TableResultLog;
    [TypeInfo(6)] public DialUserGlobelInfo BankerUserGlobelInfo = new();
    /// <summary>
    /// Fixed at eight entries, like the queue itself; user ID 0 stands for nobody.
    /// </summary>
    [TypeInfo(7, 8)] public DialUserGlobelInfo[] BankerListGlobelInfo = [];
    [TypeInfo(8, 8)] public DialUserGlobelInfo[] VipGlobelInfo = [];
}

public sealed class CL_Cmd_DialRoleJoinBankerList : NetCmdBase;

public sealed class LC_Cmd_DialRoleJoinBankerList : BankerQueueJoinReply;

public sealed class CL_Cmd_DialRoleGetBankerFirstSeat : NetCmdBase;

public sealed class LC_Cmd_DialRoleGetBankerFirstSeat : BankerReply;

public sealed class CL_Cmd_DialRoleLeaveBankerList : NetCmdBase;

public sealed class LC_Cmd_DialRoleLeaveBankerList : BankerReply;

public sealed class CL_Cmd_DialRoleCanelBankerSeat : NetCmdBase;

public sealed class LC_Cmd_DialRoleCanelBankerSeat : BankerReply;

public sealed class LC_Cmd_DialBankerUserGlobelChange : BankerGlobelChange;

public sealed class LC_Cmd_DialWriteBankerUserGlobelMsg : NetCmdBase;

public sealed class CL_Cmd_DialRoleJoinVipSeat : BankerVipSeatRequest;

public sealed class LC_Cmd_DialRoleJoinVipSeat : BankerVipSeatReply<DialRoleInfo>;

/// <summary>
/// Carries no fields: neither user nor seat is named.
/// </summary>
public sealed class CL_Cmd_DialRoleLeaveVipSeat : NetCmdBase;

public sealed class LC_Cmd_DialRoleLeaveVipSeat : BankerVipSeatLeft;

public sealed class LC_Cmd_DialRoleBeLeaveVipSeat : BankerVipSeatTaken<DialRoleInfo>;

public sealed class CL_Cmd_DialGetNormalSeatInfo : BankerNormalSeatsRequest;

/// <summary>
/// TotalRoleSum counts beyond this page, whose array has six places; 7 players need a second page.
/// </summary>
public sealed class LC_Cmd_DialGetNormalSeatInfo : BankerNormalSeats<DialRoleInfo>;

public sealed class LC_Cmd_DialVipSeatGlobelChange : BankerVipSeatBet;

public sealed class LC_Cmd_DialTableStopUpdate : NetCmdBase;

public sealed class LC_Cmd_DialVipGlobelChange : BankerVipGlobelChange;

/// <summary>
/// One entry for each of the twelve areas. A new object starts with an empty array, not with twelve
/// zeros, so the sender has to set it.
/// </summary>
public sealed class CL_Cmd_DialRoleBetGlobelByLog : NetCmdBase
{
    [TypeInfo(0, 12)] public uint[] betGlobel = [];
}

/// <summary>
/// Returns the bets together with one Result for the whole set, so the client can show them without
/// keeping its request.
/// </summary>
public sealed class LC_Cmd_DialRoleBetGlobelByLog : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1, 12)] public uint[] betGlobel = [];
}
