/*
 * Messages of the Card Duel table. CL_Cmd_RoleJoinTable is answered with the whole state of the
 * table; from then on, separate commands report the start of a round, new bets, the result, and
 * changes of banker, queue and VIP seats. Shapes that the banker games share come from the Banker
 * base types. Each command still needs a class of its own, since CmdTable casts a command to the
 * type registered for its ID.
 */
namespace Dorvane.Client.Net.Commands;

// Card Duel. A "brand" is a card, "Globel" is gold, and the "write list" is the queue of players who want to be the
// banker.

public sealed class CL_Cmd_RoleJoinTable : NetCmdBase;

/// <summary>
/// The numbers start at 0 again, because the fields of the base class are sent before these.
/// byVipLevel has the highest number here and so goes last.
/// </summary>
public sealed class BrollaRoleInfo : BankerRoleInfo
{
    [TypeInfo(0)] public uint dwGameID;
    [TypeInfo(1)] public uint dwCharmValue;
    [TypeInfo(2)] public uint dwCurrencySum;
    [TypeInfo(3)] public byte byVipLevel;

    /// <summary>
    /// Lets code for all banker games reach the level through the base class. TypeInfo stands on
    /// the field behind it, which holds the place in the sending order.
    /// </summary>
    public override byte VipLevel
    {
        get => byVipLevel;
        set => byVipLevel = value;
    }
}

public sealed class LC_Cmd_RoleJoinTable : BankerJoinReply
{
    [TypeInfo(0, 4)]
    public ulong[] TableBetAreaGlobel = []; // total bets of all players

    [TypeInfo(1, 25)]
    public byte[] TableBrandArray = []; // five hands of five cards
    /// <summary>
    /// One entry for each of the five hands, not for each card.
    /// </summary>
    [TypeInfo(2, 5)] public ushort[] TableBrandResult = [];
    [TypeInfo(3)] public BrollaRoleInfo TableBankerInfo = new();

    [TypeInfo(4)]
    public byte TableBankerUseGameSum; // rounds that the current banker has played
    [TypeInfo(5, 8)] public BrollaRoleInfo[] TableWriteBankerList = [];
    /// <summary>
    /// The length is fixed at eight, so empty seats are sent too; check for user ID 0 before
    /// showing a player.
    /// </summary>
    [TypeInfo(6, 8)] public BrollaRoleInfo[] VipSeatList = [];

    [TypeInfo(7)]
    public byte TableGameSum; // number of rounds in TableResultLog

    /// <summary>
    /// 32 bits hold at most 8 rounds. With a TableGameSum of 3, only three groups of 4 bits count.
    /// </summary>
    [TypeInfo(8)]
    public uint TableResultLog; // 4 bits for each round
}

public sealed class CL_Cmd_RoleLeaveTable : NetCmdBase;

public sealed class CL_Cmd_RoleBetGlobel : BankerBetRequest;

public sealed class LC_Cmd_RoleBetGlobel : BankerBetReply;

public sealed class CL_Cmd_GetBankerList : NetCmdBase;

public sealed class LC_Cmd_GetBankerList : BankerQueueReply<BrollaRoleInfo>;

/// <summary>
/// Says only that the queue has changed; its content has to be asked for with CL_Cmd_GetBankerList.
/// </summary>
public sealed class LC_Cmd_BankerListChange : NetCmdBase;

public sealed class LC_Cmd_BankerUserChange : BankerUserChange<BrollaRoleInfo>;

public sealed class LC_Cmd_TableJoinBegin : NetCmdBase;

public sealed class LC_Cmd_TableUpdate : NetCmdBase
{
    [TypeInfo(0, 4)] public ulong[] TableBetAreaGlobel = [];
}

public sealed class BrollaUserGlobelInfo : BankerGlobelInfo
{
    [TypeInfo(0)]
    public int iAddGlobel; // won or lost in this round
}

/// <summary>
/// Gold is listed for the banker, the queue and the VIP seats; players on normal seats have no
/// entry here.
/// </summary>
public sealed class LC_Cmd_TableJoinEnd : NetCmdBase
{
    [TypeInfo(0)] public long AddGlobelSum;
    [TypeInfo(1, 4)] public ulong[] TableBetAreaGlobel = [];
    [TypeInfo(2, 25)] public byte[] TableBrandArray = [];
    [TypeInfo(3, 5)] public ushort[] TableBrandResult = [];
    [TypeInfo(4)] public byte TableGameSum;
    [TypeInfo(5)] public uint TableResultLog;
    [TypeInfo(6)] public BrollaUserGlobelInfo BankerUserGlobelInfo = new();
    [TypeInfo(7, 8)] public BrollaUserGlobelInfo[] BankerListGlobelInfo = [];
    [TypeInfo(8, 8)] public BrollaUserGlobelInfo[] VipGlobelInfo = [];
}

public sealed class CL_Cmd_RoleJoinBankerList : NetCmdBase;

public sealed class LC_Cmd_RoleJoinBankerList : BankerQueueJoinReply;

public sealed class CL_Cmd_RoleGetBankerFirstSeat : NetCmdBase;

public sealed class LC_Cmd_RoleGetBankerFirstSeat : BankerReply;

public sealed class CL_Cmd_RoleLeaveBankerList : NetCmdBase;

public sealed class LC_Cmd_RoleLeaveBankerList : BankerReply;

public sealed class CL_Cmd_RoleCanelBankerSeat : NetCmdBase;

public sealed class LC_Cmd_RoleCanelBankerSeat : BankerReply;

public sealed class LC_Cmd_BankerUserGlobelChange : BankerGlobelChange;

public sealed class LC_Cmd_WriteBankerUserGlobelMsg : NetCmdBase;

public sealed class CL_Cmd_RoleJoinVipSeat : BankerVipSeatRequest;

public sealed class LC_Cmd_RoleJoinVipSeat : BankerVipSeatReply<BrollaRoleInfo>;

/// <summary>
/// Sends the user ID, unlike the same request in the other two banker games.
/// </summary>
public sealed class CL_Cmd_RoleLeaveVipSeat : NetCmdBase
{
    [TypeInfo(0)] public uint dwUserID;
}

public sealed class LC_Cmd_RoleLeaveVipSeat : BankerVipSeatLeft;

/// <summary>
/// Has the player's data but no seat index, in contrast to LC_Cmd_RoleLeaveVipSeat.
/// </summary>
public sealed class LC_Cmd_RoleBeLeaveVipSeat : BankerVipSeatTaken<BrollaRoleInfo>;

public sealed class CL_Cmd_GetNormalSeatInfo : BankerNormalSeatsRequest;

/// <summary>
/// A page has six seats, so a TotalRoleSum of 14 makes three pages: 6, 6 and 2.
/// </summary>
public sealed class LC_Cmd_GetNormalSeatInfo : BankerNormalSeats<BrollaRoleInfo>;

/// <summary>
/// A bet, given by VIP seat and bet area; LC_Cmd_VipGlobelChange gives a player's gold by user ID
/// instead.
/// </summary>
public sealed class LC_Cmd_VipSeatGlobelChange : BankerVipSeatBet;

public sealed class LC_Cmd_TableStopUpdate : NetCmdBase;

public sealed class LC_Cmd_VipGlobelChange : BankerVipGlobelChange;
