using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Player.MsgEventType;

namespace Dorvane.Client.Games.Banker;

// Events of the tables with a banker. They carry only what can't be read from RoleBanker, which is already up to date
// when an event is raised.

/// <param name="Card">The event's ID at the card table. It is converted to the ID that the same event has at this
/// table.</param>
public abstract record tagBankerEvent(RoleBanker Table, MsgEventType Card) : tagMsgEventBase(Table.Numbers.Of(Card));

/// <summary>The hall has let the player in.</summary>
public sealed record tagBankerJoin(RoleBanker Table, byte TableUpdateSec) : tagBankerEvent(Table, MET_Brolla_Join);

/// <summary>
/// The hall has accepted or refused a bet of the player. For repeated bets, which may cover several areas, Index is 255
/// and AddGlobel 0.
/// </summary>
public sealed record tagBankerAddGlobel(RoleBanker Table, bool Result, byte Index, uint AddGlobel)
    : tagBankerEvent(Table, MET_Brolla_AddGlobel);

/// <summary>The sums that all players have bet have changed.</summary>
public sealed record tagBankerUpdate(RoleBanker Table) : tagBankerEvent(Table, MET_Brolla_Update);

/// <summary>A round begins or ends.</summary>
public sealed record tagBankerStatesChange(RoleBanker Table) : tagBankerEvent(Table, MET_Brolla_StatesChange);

public sealed record tagBankerListChange(RoleBanker Table) : tagBankerEvent(Table, MET_Brolla_UpdateWriteBankerList);

/// <summary>There is another banker, or the banker's gold has changed.</summary>
public sealed record tagBankerUserChange(RoleBanker Table) : tagBankerEvent(Table, MET_Brolla_BankerUserChange);

/// <summary>The hall has sent a message about the gold of the players in the queue. No window handles it.</summary>
public sealed record tagWriteBankerGlobelMsg(RoleBanker Table) : tagBankerEvent(Table, MET_Brolla_WriteBankerGlobelMsg);

/// <param name="Result">False if the player was refused a seat; true if somebody has taken or left one.</param>
public sealed record tagBankerVipSeatChange(RoleBanker Table, bool Result)
    : tagBankerEvent(Table, MET_Brolla_VipSeatChange);

/// <summary>Another player has taken the player's VIP seat.</summary>
public sealed record tagBankerBeLeaveVip(RoleBanker Table, BankerRoleInfo DestRoleInfo)
    : tagBankerEvent(Table, MET_Brolla_BeLeaveVip);

/// <summary>A page of the list of players without a VIP seat, except the banker.</summary>
public sealed record tagBankerNormalSeatInfo(
    RoleBanker Table,
    uint Page,
    uint TotalRoleSum,
    IReadOnlyList<BankerRoleInfo> Array
) : tagBankerEvent(Table, MET_Brolla_NormalSeatInfo);

/// <summary>A player on a VIP seat has bet AddGlobel on the area Index.</summary>
public sealed record tagBankerVipGetGlobel(RoleBanker Table, byte VipSeat, byte Index, uint AddGlobel)
    : tagBankerEvent(Table, MET_Brolla_VipGetGlobel);

/// <summary>Bets are closed.</summary>
public sealed record tagBankerStopUpdate(RoleBanker Table) : tagBankerEvent(Table, MET_Brolla_TableStopUpdate);

public sealed record tagBankerVipGlobelChange(RoleBanker Table, byte VipSeat)
    : tagBankerEvent(Table, MET_Brolla_VipGlobelChange);
