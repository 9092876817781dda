/*
 * Reads and writes single values of the record that SetRoleInfo installs. The reads fall back to a
 * default, so callers needn't check for a login first, but a write to a missing record is lost
 * silently. The setters here raise no events. Level, gold, medals and currency have only getters
 * here, because their setters in the other part of the class compare the old value with the new
 * one and report gains. Seat and table type are fields of this object and outlast a change of
 * record.
 */
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>
/// Access to the values of the server's record. Without a record, the getters return default values and the setters do
/// nothing.
/// </summary>
public sealed partial class RoleMe
{
    public override uint GetUserID() => RoleInfo?.dwUserID ?? 0;

    public void SetUserID(uint value) => RoleInfo?.dwUserID = value;

    /// <summary>
    /// The fallback also covers a record whose name is null.
    /// </summary>
    public override string GetNickName() => RoleInfo?.NickName ?? "";

    public void SetNickName(string value) => RoleInfo?.NickName = value;

    public override ushort GetLevel() => RoleInfo?.wLevel ?? 0;

    /// <summary>
    /// Counted from the start of the current level, not in total: GetCurExperience divides it by
    /// the distance between two levels. With steps at 100 and 300, a value of 50 gives 50 / 200 =
    /// 0.25. SetLevel doesn't reset it.
    /// </summary>
    public uint GetExp() => RoleInfo?.dwExp ?? 0;

    public void SetExp(uint value) => RoleInfo?.dwExp = value;

    public override uint GetFaceID() => RoleInfo?.dwFaceID ?? 0;

    public void SetFaceID(uint value) => RoleInfo?.dwFaceID = value;

    /// <summary>
    /// Without a record the left side is null, and the comparison turns that into false.
    /// </summary>
    public override bool GetGender() => RoleInfo?.bGender == true;

    public void SetGender(bool value) => RoleInfo?.bGender = value;

    public override uint GetGlobel() => RoleInfo?.dwGlobeNum ?? 0;

    public override uint GetMedal() => RoleInfo?.dwMedalNum ?? 0;

    public uint GetCurrency() => RoleInfo?.dwCurrencyNum ?? 0;

    public override uint GetAchievementPoint() => RoleInfo?.dwAchievementPoint ?? 0;

    public void SetAchievementPoint(uint value) => RoleInfo?.dwAchievementPoint = value;

    public override byte GetTitleID() => RoleInfo?.TitleID ?? 0;

    public void SetTitleID(byte value) => RoleInfo?.TitleID = value;

    /// <summary>
    /// Hands out the record's own array, so writing to an element changes the record. The fallback
    /// is an empty array, so check the length before indexing.
    /// </summary>
    public override uint[] GetCharmInfo() => RoleInfo?.CharmArray ?? [];

    public void SetCharmInfo(uint[] value) => RoleInfo?.CharmArray = value;

    public void SetProduction(uint value) => RoleInfo?.dwProduction = value;

    public void SetGameTime(uint value) => RoleInfo?.dwGameTime = value;

    public byte GetSendGiffSum() => RoleInfo?.SendGiffSum ?? 0;

    public void SetSendGiffSum(byte value) => RoleInfo?.SendGiffSum = value;

    public byte GetAcceptGiffSum() => RoleInfo?.AcceptGiffSum ?? 0;

    public void SetAcceptGiffSum(byte value) => RoleInfo?.AcceptGiffSum = value;

    public override bool IsOnline() => true;

    /// <summary>
    /// NoSeat (255) until SetSeat is called, so 0 doesn't mean "no seat" here. SetRoleInfo leaves
    /// the seat alone, even when it removes the record.
    /// </summary>
    public override byte GetSeat() => m_Seat;

    public void SetSeat(byte value) => m_Seat = value;

    public override string GetIPAddress() => RoleInfo?.IPAddress ?? "";

    public override byte GetVipLevel() => RoleInfo?.VipLevel ?? 0;

    public void SetVipLevel(byte value) => RoleInfo?.VipLevel = value;

    public override uint GetGameID() => RoleInfo?.GameID ?? 0;

    /// <summary>
    /// Without a record, each call creates a new value, so anything written into it is lost.
    /// </summary>
    public int256 GetTaskStates() => RoleInfo?.TaskStates ?? new();

    public int256 GetAchievementStates() => RoleInfo?.AchievementStates ?? new();

    public int256 GetActionStates() => RoleInfo?.ActionStates ?? new();

    public int256 GetRateValue() => RoleInfo?.RateValue ?? new();

    public void SetRateValue(int256 value) => RoleInfo?.RateValue = value;

    public uint GetCheckData() => RoleInfo?.CheckData ?? 0;

    public void SetCheckData(uint value) => RoleInfo?.CheckData = value;

    public uint GetOnlineRewardStates() => RoleInfo?.OnlineRewardStates ?? 0;

    public void SetOnlineRewardStates(uint value) => RoleInfo?.OnlineRewardStates = value;

    public uint GetAchievementIndex() => RoleInfo?.AchievementPointIndex ?? 0;

    public void SetAchievementIndex(uint value) => RoleInfo?.AchievementPointIndex = value;

    public uint GetExChangeStates() => RoleInfo?.ExChangeStates ?? 0;

    public void SetExChangeStates(uint value) => RoleInfo?.ExChangeStates = value;

    public uint GetTotalRechargeSum() => RoleInfo?.TotalRechargeSum ?? 0;

    public void SetTotalRechargeSum(uint value) => RoleInfo?.TotalRechargeSum = value;

    public uint GetLotteryScore() => RoleInfo?.LotteryScore ?? 0;

    public void SetLotteryScore(uint value) => RoleInfo?.LotteryScore = value;

    public byte GetLotteryFishSum() => RoleInfo?.LotteryFishSum ?? 0;

    public void SetLotteryFishSum(byte value) => RoleInfo?.LotteryFishSum = value;

    public byte GetMonthCardID() => RoleInfo?.MonthCardID ?? 0;

    public void SetMonthCardID(byte value) => RoleInfo?.MonthCardID = value;

    public byte GetCashSum() => RoleInfo?.CashSum ?? 0;

    public void SetCashSum(byte value) => RoleInfo?.CashSum = value;

    public uint GetTotalCashSum() => RoleInfo?.TotalCashSum ?? 0;

    public void SetTotalCashSum(uint value) => RoleInfo?.TotalCashSum = value;

    public void SetTotalUseMedal(uint value) => RoleInfo?.TotalUseMedal = value;

    public void SetParticularStates(uint value) => RoleInfo?.ParticularStates = value;

    public bool GetShareStates() => RoleInfo?.bShareStates == true;

    public void SetShareStates(bool value) => RoleInfo?.bShareStates = value;

    public bool GetIsCanResetAccount() => RoleInfo?.IsCanResetAccount == true;

    public void SetAccountIsCanReset(bool value) => RoleInfo?.IsCanResetAccount = value;

    /// <summary>
    /// Unlike the other flags, this one is true without a record: null differs from false, so only
    /// a record that says false hides the address.
    /// </summary>
    public bool IsShowIpAddress() => RoleInfo?.IsShowIPAddress != false;

    public void SetIsShowIpAddress(bool value) => RoleInfo?.IsShowIPAddress = value;

    public void SetIsFirstPayGlobel(byte value) => RoleInfo?.bIsFirstPayGlobel = value;

    /// <summary>
    /// Replaces all eight bits at once; it doesn't mark a single offer. A set bit means that the
    /// offer hasn't been bought yet. With the value 2, GetIsFirstPayCurrcey(10) tests bit (10 + 23)
    /// &amp; 31 = 1, finds it set and returns false.
    /// </summary>
    public void SetIsFirstPayCurrcey(byte value) => RoleInfo?.bIsFirstPayCurrcey = value;

    public byte GetTableTypeID() => m_TableTypeID;

    public void SetTableTypeID(byte value) => m_TableTypeID = value;
}
