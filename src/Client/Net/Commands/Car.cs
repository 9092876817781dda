/*
 * Messages of the Speed Race table, which has eight bet areas. The reply to joining gives the
 * state of the table; each round then runs from LC_Cmd_CarTableJoinBegin, with the payout rates,
 * through updates of the bets to LC_Cmd_CarTableJoinEnd, with the result and the new gold.
 * Requests for the queue, the banker's seat and the VIP seats take their fields from the Banker
 * base types.
 */
namespace Dorvane.Client.Net.Commands;

// Speed Race. "Globel" is gold, and the "write list" is the queue of players who want to be the banker.

public sealed class CL_Cmd_CarRoleJoinTable : NetCmdBase;

/// <summary>
/// Adds only the level to the shared fields: game ID, charm and currency, which the other two
/// banker games send, aren't available here.
/// </summary>
public sealed class CarRoleInfo : BankerRoleInfo
{
    [TypeInfo(0)] public byte byVipLevel;

    /// <summary>
    /// Shared code sets and reads the level here; the value itself lives in byVipLevel, the field
    /// that is sent.
    /// </summary>
    public override byte VipLevel
    {
        get => byVipLevel;
        set => byVipLevel = value;
    }
}

public sealed class LC_Cmd_CarRoleJoinTable : BankerJoinReply
{
    [TypeInfo(0, 8)]
    public ulong[] TableBetAreaGlobel = []; // total bets of all players
    [TypeInfo(1)] public CarRoleInfo TableBankerInfo = new();

    [TypeInfo(2)]
    public byte TableBankerUseGameSum; // rounds that the current banker has played
    [TypeInfo(3, 8)] public CarRoleInfo[] TableWriteBankerList = [];
    [TypeInfo(4, 8)] public CarRoleInfo[] VipSeatList = [];

    [TypeInfo(5)]
    public byte TableGameSum; // number of rounds in TableResultLog; some halls keep counting beyond the 8 that it can hold

    /// <summary>
    /// Cap TableGameSum at 8 before reading this. In C#, shifting a uint by 32 bits is the same as
    /// shifting it by 0, so a ninth round at 4 bits each would show the first one again.
    /// </summary>
    [TypeInfo(6)]
    public uint TableResultLog; // 4 bits for each round
    [TypeInfo(7)] public byte TableResultIndex;
}

public sealed class CL_Cmd_CarRoleLeaveTable : NetCmdBase;

public sealed class CL_Cmd_CarRoleBetGlobel : BankerBetRequest;

public sealed class LC_Cmd_CarRoleBetGlobel : BankerBetReply;

public sealed class CL_Cmd_CarGetBankerList : NetCmdBase;

public sealed class LC_Cmd_CarGetBankerList : BankerQueueReply<CarRoleInfo>;

public sealed class LC_Cmd_CarBankerListChange : NetCmdBase;

public sealed class LC_Cmd_CarBankerUserChange : BankerUserChange<CarRoleInfo>;

/// <summary>
/// Brings the rates for the new round. The reply to joining has no such field, so a player who
/// enters during a round doesn't learn them from it.
/// </summary>
public sealed class LC_Cmd_CarTableJoinBegin : NetCmdBase
{
    /// <summary>
    /// One rate for each bet area: at a rate of 5, a bet of 200 pays 1000.
    /// </summary>
    [TypeInfo(0, 8)]
    public byte[] TableAreaDataRate = []; // payout as a multiple of the bet
}

public sealed class LC_Cmd_CarTableUpdate : NetCmdBase
{
    [TypeInfo(0, 8)] public ulong[] TableBetAreaGlobel = [];
}

/// <summary>
/// Holds the gold after the round but not the amount won or lost, which Card Duel sends as
/// iAddGlobel.
/// </summary>
public sealed class CarUserGlobelInfo : BankerGlobelInfo;

/// <summary>
/// The log and its count come along again, so a client can replace its history instead of adding to
/// it.
/// </summary>
public sealed class LC_Cmd_CarTableJoinEnd : NetCmdBase
{
    [TypeInfo(0)] public long AddGlobelSum;
    [TypeInfo(1, 8)] public ulong[] TableBetAreaGlobel = [];
    [TypeInfo(2)] public byte TableResultIndex;
    [TypeInfo(3)] public byte TableGameSum;
    [TypeInfo(4)] public uint TableResultLog;
    [TypeInfo(5)] public CarUserGlobelInfo BankerUserGlobelInfo = new();
    [TypeInfo(6, 8)] public CarUserGlobelInfo[] BankerListGlobelInfo = [];
    [TypeInfo(7, 8)] public CarUserGlobelInfo[] VipGlobelInfo = [];
}

public sealed class CL_Cmd_CarRoleJoinBankerList : NetCmdBase;

public sealed class LC_Cmd_CarRoleJoinBankerList : BankerQueueJoinReply;

public sealed class CL_Cmd_CarRoleGetBankerFirstSeat : NetCmdBase;

public sealed class LC_Cmd_CarRoleGetBankerFirstSeat : BankerReply;

public sealed class CL_Cmd_CarRoleLeaveBankerList : NetCmdBase;

public sealed class LC_Cmd_CarRoleLeaveBankerList : BankerReply;

public sealed class CL_Cmd_CarRoleCanelBankerSeat : NetCmdBase;

public sealed class LC_Cmd_CarRoleCanelBankerSeat : BankerReply;

public sealed class LC_Cmd_CarBankerUserGlobelChange : BankerGlobelChange;

public sealed class LC_Cmd_CarWriteBankerUserGlobelMsg : NetCmdBase;

public sealed class CL_Cmd_CarRoleJoinVipSeat : BankerVipSeatRequest;

public sealed class LC_Cmd_CarRoleJoinVipSeat : BankerVipSeatReply<CarRoleInfo>;

public sealed class CL_Cmd_CarRoleLeaveVipSeat : NetCmdBase;

public sealed class LC_Cmd_CarRoleLeaveVipSeat : BankerVipSeatLeft;

public sealed class LC_Cmd_CarRoleBeLeaveVipSeat : BankerVipSeatTaken<CarRoleInfo>;

public sealed class CL_Cmd_CarGetNormalSeatInfo : BankerNormalSeatsRequest;

/// <summary>
/// Six players to a page; the reply repeats the page number, which ties it to its request.
/// </summary>
public sealed class LC_Cmd_CarGetNormalSeatInfo : BankerNormalSeats<CarRoleInfo>;

public sealed class LC_Cmd_CarVipSeatGlobelChange : BankerVipSeatBet;

public sealed class LC_Cmd_CarTableStopUpdate : NetCmdBase;

public sealed class LC_Cmd_CarVipGlobelChange : BankerVipGlobelChange;

/// <summary>
/// Bets on all areas in one command, where CL_Cmd_CarRoleBetGlobel covers one area. For example,
/// 100 in entry 0, 50 in entry 7 and zeros between them stake 150 in all.
/// </summary>
public sealed class CL_Cmd_CarRoleBetGlobelByLog : NetCmdBase
{
    [TypeInfo(0, 8)] public uint[] betGlobel = [];
}

/// <summary>
/// A single Result covers all eight bets; there is none for each area.
/// </summary>
public sealed class LC_Cmd_CarRoleBetGlobelByLog : NetCmdBase
{
    [TypeInfo(0)] public bool Result;
    [TypeInfo(1, 8)] public uint[] betGlobel = [];
}
