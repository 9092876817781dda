using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>The player of this client. What he gains counts towards his tasks, achievements and activities.</summary>
public sealed partial class RoleMe : RoleBase
{
    /// <summary>The seat of a player who isn't at a fish table.</summary>
    public const byte NoSeat = 255;

    private byte m_Seat = NoSeat;
    private byte m_TableTypeID;

    /// <summary>The server's record, which is changed in place; null while the player is logged off.</summary>
    public tagRoleInfo? RoleInfo { get; private set; }

    /// <summary>How often the player has got relief gold today. <see cref="BenefitTime"/> is the last time.</summary>
    public byte BeneFitCount
    {
        get => RoleInfo?.benefitCount ?? 0;
        set => RoleInfo?.benefitCount = value;
    }

    public uint BenefitTime
    {
        get => RoleInfo?.benefitTime ?? 0;
        set => RoleInfo?.benefitTime = value;
    }

    /// <summary>
    /// Replaces the record. Higher values in the new one don't count as gains: the player made those elsewhere.
    /// </summary>
    public void SetRoleInfo(tagRoleInfo? value)
    {
        RoleInfo = value;
        SettleGlobel();
    }

    public void SetLevel(ushort value)
    {
        if (RoleInfo is null)
            return;
        if (value > RoleInfo.wLevel)
            Raise(EventTargetType.ET_UpperLevel, (uint)(value - RoleInfo.wLevel));
        RoleInfo.wLevel = value;
        Raise(EventTargetType.ET_ToLevel, value);
    }

    public override void SetGlobel(uint value)
    {
        if (RoleInfo is null)
            return;
        if (value > RoleInfo.dwGlobeNum)
        {
            var gain = value - RoleInfo.dwGlobeNum;
            Raise(EventTargetType.ET_GetGlobel, gain);
            PlayerRole.Instance.RoleGameData.OnHandleRoleGetGlobel(gain);
        }
        RoleInfo.dwGlobeNum = value;
        Raise(EventTargetType.ET_MaxGlobelSum, value);
    }

    public void SetMedal(uint value)
    {
        if (RoleInfo is null)
            return;
        if (value > RoleInfo.dwMedalNum)
            Raise(EventTargetType.ET_GetMadel, value - RoleInfo.dwMedalNum);
        RoleInfo.dwMedalNum = value;
    }

    public void SetCurrency(uint value)
    {
        if (RoleInfo is null)
            return;
        var gain = value > RoleInfo.dwCurrencyNum ? value - RoleInfo.dwCurrencyNum : 0;
        if (gain != 0)
            Raise(EventTargetType.ET_GetCurren, gain);
        RoleInfo.dwCurrencyNum = value;
        if (gain != 0)
            News.Instance.Tell(new DiamondsGained());
        Raise(EventTargetType.ET_MaxCurren, value);
    }

    /// <summary>The player's progress to the next level, from 0 to 1; 1 at the last level.</summary>
    public float GetCurExperience()
    {
        var level = GetLevel();
        var steps = Experience.Instance.Exp;
        if (level + 1 >= steps.Length || steps[level + 1] <= steps[level])
            return 1;
        var neededExp = (float)(steps[level + 1] - steps[level]);
        return Math.Min(1, GetExp() / neededExp);
    }

    /// <summary>Minutes that the player has been online today.</summary>
    public ushort GetOnlineMin() =>
        RoleInfo is null ? (ushort)0 : (ushort)(RoleInfo.OnlineMin + SystemTime.Instance.GetOnlineSecByDay() / 60);

    public void SetOnlineMin(ushort value) => RoleInfo?.OnlineMin = value;

    public DateTime GetMonthCardEndTime() => SystemTime.Instance.GetDateTimeByTotalSec(RoleInfo?.MonthCardEndTime ?? 0);

    public void SetMonthCardEndTime(long value) => RoleInfo?.MonthCardEndTime = value;

    public DateTime GetMonthCardRewardTime() =>
        SystemTime.Instance.GetDateTimeByTotalSec(RoleInfo?.GetMonthCardRewardTime ?? 0);

    public void SetMonthCardRewardTime(long value) => RoleInfo?.GetMonthCardRewardTime = value;

    /// <summary>
    /// Whether the player has bought an offer before. Always true for IDs above 31, which have no first-purchase bonus.
    /// </summary>
    public bool GetIsFirstPayGlobel(uint rechargeID)
    {
        if (RoleInfo is null || rechargeID > 31)
            return true;
        if (rechargeID == 0)
            return false;
        var bit = (int)(rechargeID - 1);
        return ((RoleInfo.dwFirstCharge >> bit) & 1) != 0;
    }

    /// <summary>
    /// Whether the player has bought a diamond offer before. Only the offers 9 to 16 have a bit, which their first
    /// purchase clears; for other IDs up to 40 it is always true.
    /// </summary>
    public bool GetIsFirstPayCurrcey(uint id)
    {
        if (RoleInfo is null)
            return true;
        // Offer 9 has bit 0. Modulo 32, adding 23 is the same as subtracting 9, but never gives a negative number.
        var bit = (int)((id + 23) & 31);
        return ((RoleInfo.bIsFirstPayCurrcey >> bit) & 1) == 0;
    }

    public void SetFirstCharge(uint rechargeID)
    {
        // dwFirstCharge has 32 bits; offers with higher IDs have none.
        if (rechargeID is >= 1 and <= 32)
            RoleInfo?.dwFirstCharge |= 1u << (int)(rechargeID - 1);
    }

    private static void Raise(EventTargetType what, uint amount) => PlayerRole.Instance.HandleEvent(what, 0, amount);
}
