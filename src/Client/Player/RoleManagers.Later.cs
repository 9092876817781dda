/*
 * Gives each feature a manager whose own methods hold no state, send no command and raise no
 * event: they return at once, with false, 0, default or null where a result is due. None of the
 * classes registers a handler through On, so the command table that each inherits starts out
 * empty. OnClear and ResetInfo come from RoleManager unchanged and have nothing to clear here. The
 * methods can therefore be called in any order and any number of times.
 */
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

// Managers of features that are not built yet, with what others already call. Whoever builds one puts it in the place of its lines here.

public sealed class RoleRelation : RoleManager
{
    /// <summary>
    /// Returns false without calling Fail, so the player is told no reason.
    /// </summary>
    public bool DelRelation(uint dwDestUserID) => false;
    public void UpdateByDay() { }
}

public sealed class RoleMail : RoleManager
{
    public void UpdateByNewDay() { }
    public void ReadAllMail() { }
}

public sealed class RoleTaskManager : RoleManager
{
    /// <summary>
    /// Keeps no progress: an event with param 5, sent twice, leaves the same state as none.
    /// </summary>
    public void OnHandleEvent(EventTargetType eventID, uint bindParam, uint param) { }
}

public sealed class RoleAchievementManager : RoleManager
{
    public void OnHandleEvent(EventTargetType eventID, uint bindParam, uint param) { }
}

public sealed class RoleActionManager : RoleManager
{
    public void OnHandleEvent(EventTargetType eventID, uint bindParam, uint param) { }
}

public sealed class RoleMonth : RoleManager
{
    /// <summary>
    /// The result is 0 for every monthID, whether or not such a contest is configured.
    /// </summary>
    public ushort GetMonthSigUpPlayerSum(byte monthID) => 0;
    /// <summary>
    /// default is midnight on 1 January of year 1, so subtracting the current time from it gives a
    /// negative span.
    /// </summary>
    public DateTime GetMonthGameEndTime(byte monthID) => default;
    public void OnLeaveTable() { }
    public bool JoinMonth(byte month) => false;
}

public sealed class RoleGiff : RoleManager
{
    public void OnDayChange() { }
    public void OnNewDay() { }
}

public sealed class RoleRank : RoleManager
{
    public void OnDayChange() { }

    /// <summary>The player's places of the week, null until they have come.</summary>
    public Dictionary<byte, tagRankWeekRankClient>? GetWeekRankInfo() => null;
}

public sealed class RoleShop : RoleManager
{
    /// <summary>
    /// False means that nothing was requested, whatever the amount, 0 included.
    /// </summary>
    public bool ShopItem(byte shopID, byte itemIndex, uint itemSum) => false;
}

public sealed class RoleGameData : RoleManager
{
    public void GetRoleGameData() { }
    public void OnHandleRoleJoinTable() { }
    public void OnHandleRoleLeaveTable() { }
    public void OnHandleCatchFish(byte fishType) { }
    public void OnHandleRoleGetGlobel(uint gain) { }
}

public sealed class RoleExChange : RoleManager
{
    public void SetPlayerRoleIsShowExChange() { }
}

public sealed class RoleLottery : RoleManager
{
    public void LoadRoomLottery(byte room) { }
    public void OnRoleCatchByLottery(byte fishType, CatchedData cd) { }

    /// <summary>Shots fill the room's lottery.</summary>
    public void MySelfSendBullet(byte byCrazyMultiple) { }
}

public sealed class RoleMonthCard : RoleManager
{
    public bool IsInMonthCard() => false;
    /// <summary>
    /// No shopID counts as a month card, in line with IsInMonthCard.
    /// </summary>
    public bool IsMonthCardByShopID(uint shopID) => false;
}

/// <summary>The tables of the sub-games.</summary>
public sealed class RoleMiNiGame : RoleManager
{
    public void OnLeaveBrollaTable() { }
    public void OnLeaveDialTable() { }
    public void OnLeaveCarTable() { }
    public bool OnRoleGetWriteBankerFirstSeat() => false;
}

/// <summary>The boss hunt.</summary>
public sealed class RoleQuorvik : RoleManager
{
    /// <summary>
    /// Doesn't read the clock, so a caller that branches on it takes the path for outside the hunt.
    /// </summary>
    public bool IsInHunterTime() => false;
    public void OnLoadHuntingData(bool opensActivity, bool refreshes) { }
}

public sealed class RoleRecharge : RoleManager
{
    public bool SendRecharge(uint shopID, bool isPC) => false;
    /// <summary>
    /// orderInfo isn't read, so null or malformed text can't throw here.
    /// </summary>
    public bool OnSendIOSRecharge(string orderInfo) => false;
}

public sealed class RolePromoter : RoleManager
{
    public void GetLoadAgentRelation() { }
    public void OnBindInviteRelation(uint inviter) { }
}

public sealed class RoleChallenge : RoleManager
{
    public void GetAll() { }

    /// <summary>The prize pool of a room's running challenge, null where none runs.</summary>
    public ulong? GetRoomActive(byte room) => null;
}

/// <summary>
/// Ending the declaration with a semicolon leaves just the members inherited from RoleManager and a
/// default constructor.
/// </summary>
public sealed class RoleCheck : RoleManager;

public sealed class RoleCharm : RoleManager;

public sealed class RoleQuery : RoleManager;

public sealed class RoleTitle : RoleManager;

public sealed class RoleChest : RoleManager;

public sealed class RoleOnlineReward : RoleManager;

public sealed class RoleMessage : RoleManager;

public sealed class RoleFunds : RoleManager;

public sealed class RoleChar : RoleManager;

public sealed class RoleRelationRequest : RoleManager;
