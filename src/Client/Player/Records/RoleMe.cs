using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Player;

/// <summary>The own player. What he gains counts for his tasks, achievements and activities.</summary>
public sealed partial class RoleMe : RoleBase
{
    /// <summary>In the place of a seat: he sits at no fish table.</summary>
    public const byte NoSeat = 255;

    private byte m_Seat = NoSeat;
    private byte m_TableTypeID;

    /// <summary>The server's record, changed in place; null while he is logged off.</summary>
    public tagRoleInfo? RoleInfo { get; private set; }

    /// <summary>How often he took relief gold today, and when last.</summary>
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

    /// <summary>A new record tells of no gains: they happened elsewhere.</summary>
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

    /// <summary>The share of the way to the next level; a player at the last one has it behind him.</summary>
    public float GetCurExperience()
    {
        var (level, steps) = (GetLevel(), Experience.Instance.Exp);
        if (level + 1 >= steps.Length || steps[level + 1] <= steps[level])
            return 1;
        return Math.Min(1, GetExp() / (float)(steps[level + 1] - steps[level]));
    }

    /// <summary>Minutes on line today.</summary>
    public ushort GetOnlineMin() => RoleInfo is null ? (ushort)0 : (ushort)(RoleInfo.OnlineMin + SystemTime.Instance.GetOnlineSecByDay() / 60);
    public void SetOnlineMin(ushort value) => RoleInfo?.OnlineMin = value;

    public DateTime GetMonthCardEndTime() => SystemTime.Instance.GetDateTimeByTotalSec(RoleInfo?.MonthCardEndTime ?? 0);
    public void SetMonthCardEndTime(long value) => RoleInfo?.MonthCardEndTime = value;
    public DateTime GetMonthCardRewardTime() => SystemTime.Instance.GetDateTimeByTotalSec(RoleInfo?.GetMonthCardRewardTime ?? 0);
    public void SetMonthCardRewardTime(long value) => RoleInfo?.GetMonthCardRewardTime = value;

    /// <summary>Whether a gold offer has been paid once; those above 31 have no bonus to lose.</summary>
    public bool GetIsFirstPayGlobel(uint rechargeID) => RoleInfo is null || rechargeID > 31 || rechargeID != 0 && (RoleInfo.dwFirstCharge >> (int)(rechargeID - 1) & 1) != 0;

    /// <summary>The offers 9 to 16 have a bit each, clear once the first payment is made.</summary>
    public bool GetIsFirstPayCurrcey(uint id) => RoleInfo is null || (RoleInfo.bIsFirstPayCurrcey >> (int)(id + 23 & 31) & 1) == 0;

    public void SetFirstCharge(uint rechargeID)
    {
        // Offers beyond have no bit of their own.
        if (rechargeID is >= 1 and <= 32)
            RoleInfo?.dwFirstCharge |= 1u << (int)(rechargeID - 1);
    }

    private static void Raise(EventTargetType what, uint amount) => PlayerRole.Instance.HandleEvent(what, 0, amount);
}
