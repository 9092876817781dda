using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Player;

/// <summary>
/// The daily sign-in. The signed days of the month are stored in the player's record, which only the hall changes.
/// </summary>
public sealed class RoleCheck : RoleManager
{
    public RoleCheck()
    {
        On<LC_Cmd_CheckNowDay>(CMD_LC_CheckNowDay, static cmd =>
        {
            if (cmd.Result)
                Raise(new tagCheckCheckNowDayEvent(cmd.DayRewardID, cmd.MonthRewardID, cmd.bMultiple));
            Tell(cmd.Result ? UOM_Check_NowDay_Sucess : UOM_Check_NowDay_Failed_1);
        });
        On<LC_Cmd_CheckOtherDay>(CMD_LC_CheckOtherDay, static cmd =>
        {
            if (cmd.Result)
                Raise(new tagCheckCheckOtherDayEvent(cmd.Day, cmd.DayRewardID, cmd.MonthRewardID, cmd.bMultiple));
            Tell(cmd.Result ? UOM_Check_OtherDay_Sucess : UOM_Check_OtherDay_Failed_3);
        });
    }

    private static SignInMonth Month => SignInMonth.At(Me.GetCheckData(), GameDay.Now);

    public bool IsCheckByDay(uint monthDay) => Month.IsSigned((int)monthDay);

    public byte GetNowDay() => (byte)Month.Today;

    public bool IsCanCheckNowDay() => !Month.IsSigned(Month.Today);

    public byte GetMonthCheckDaySum() => (byte)Month.Signed;

    /// <summary>Number of days before today that the player has missed this month.</summary>
    public byte GetCanCheckOtherSum() => (byte)Month.Missed;

    public bool CheckNowDay() =>
        IsCanCheckNowDay() ? Send(CMD_CL_CheckNowDay, new CL_Cmd_CheckNowDay()) : Fail(UOM_Check_NowDay_Failed_1);

    /// <summary>
    /// Signs in for the last day that the player missed. Returns false, without a message, if there is none.
    /// </summary>
    public bool CheckOtherDay()
    {
        var day = Month.LastMissed;
        if (day == 0)
            return false;
        return SendCheckOtherDay((uint)day);
    }

    public bool SendCheckOtherDay(uint daySum)
    {
        if (Me.GetCurrency() < FishConfig.Instance.m_CheckInfo.CheckOtherUser)
            return Fail(UOM_Check_OtherDay_Failed_1);
        return IsCheckByDay(daySum)
            ? Fail(UOM_Check_OtherDay_Failed_2)
            : Send(CMD_CL_CheckOtherDay, new CL_Cmd_CheckOtherDay { Day = (byte)daySum });
    }
}
