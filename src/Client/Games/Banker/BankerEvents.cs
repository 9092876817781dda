using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;
using static Dorvane.Client.Player.MsgEventType;

namespace Dorvane.Client.Games.Banker;

// What happens at a table with a banker. All else stands in the table itself, which is up to date by then.

/// <param name="Card">The event's number at the card table.</param>
public abstract record tagBankerEvent(RoleBanker Table, MsgEventType Card) : tagMsgEventBase(Table.Numbers.Of(Card));

/// <summary>The player has come in.</summary>
public sealed record tagBankerJoin(RoleBanker Table, byte TableUpdateSec) : tagBankerEvent(Table, MET_Brolla_Join);

/// <summary>How a bet of his ended. A repeated bet has no area of its own.</summary>
public sealed record tagBankerAddGlobel(RoleBanker Table, bool Result, byte Index, uint AddGlobel) : tagBankerEvent(Table, MET_Brolla_AddGlobel);

/// <summary>Others have bet.</summary>
public sealed record tagBankerUpdate(RoleBanker Table) : tagBankerEvent(Table, MET_Brolla_Update);

/// <summary>A round begins or ends.</summary>
public sealed record tagBankerStatesChange(RoleBanker Table) : tagBankerEvent(Table, MET_Brolla_StatesChange);

public sealed record tagBankerListChange(RoleBanker Table) : tagBankerEvent(Table, MET_Brolla_UpdateWriteBankerList);

/// <summary>Another banker, or the same one with more or less gold.</summary>
public sealed record tagBankerUserChange(RoleBanker Table) : tagBankerEvent(Table, MET_Brolla_BankerUserChange);

/// <summary>Something about the gold of those who wait for the bank. Nobody shows it.</summary>
public sealed record tagWriteBankerGlobelMsg(RoleBanker Table) : tagBankerEvent(Table, MET_Brolla_WriteBankerGlobelMsg);

/// <param name="Result">False when the player was refused a seat.</param>
public sealed record tagBankerVipSeatChange(RoleBanker Table, bool Result) : tagBankerEvent(Table, MET_Brolla_VipSeatChange);

/// <summary>Somebody has taken the player's seat.</summary>
public sealed record tagBankerBeLeaveVip(RoleBanker Table, BankerRoleInfo DestRoleInfo) : tagBankerEvent(Table, MET_Brolla_BeLeaveVip);

/// <summary>A page of those who have no seat.</summary>
public sealed record tagBankerNormalSeatInfo(RoleBanker Table, uint Page, uint TotalRoleSum, IReadOnlyList<BankerRoleInfo> Array)
    : tagBankerEvent(Table, MET_Brolla_NormalSeatInfo);

public sealed record tagBankerVipGetGlobel(RoleBanker Table, byte VipSeat, byte Index, uint AddGlobel) : tagBankerEvent(Table, MET_Brolla_VipGetGlobel);

/// <summary>Bets are closed.</summary>
public sealed record tagBankerStopUpdate(RoleBanker Table) : tagBankerEvent(Table, MET_Brolla_TableStopUpdate);

public sealed record tagBankerVipGlobelChange(RoleBanker Table, byte VipSeat) : tagBankerEvent(Table, MET_Brolla_VipGlobelChange);
