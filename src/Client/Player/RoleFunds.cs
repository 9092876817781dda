using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Net.Commands.NetCmdType;

namespace Dorvane.Client.Player;

/// <summary>
/// The growth fund. New players can buy it for a few days; it then gives a reward each day. A reward that isn't taken
/// on its day is lost.
/// </summary>
public sealed class RoleFunds : RoleManager
{
    private const float TipSeconds = 3;

    // Reasons against taking a reward. The hall sends the same numbers, and 3 if today's reward has been taken.
    private const int NotBought = 1;
    private const int HasEnded = 2;

    public RoleFunds()
    {
        On<LC_Pkt_LoadFundData>(CMD_LC_LoadFundData, HandleLoadFundData);
        On<LC_Pkt_TakeFundReward>(CMD_LC_TakeFundReward, HandleTakeFundReward);
    }

    /// <summary>
    /// The fund's state as the hall last sent it; null before that. When the player enters, the hall sends it without a
    /// request.
    /// </summary>
    public LC_Pkt_LoadFundData? lC_Pkt_LoadFundData { get; private set; }

    private GrowthFund Fund
    {
        get
        {
            if (lC_Pkt_LoadFundData is not { } data)
                return default;
            DateTime? bought =
                data.tmFundTime > 0 ? SystemTime.Instance.GetDateTimeByTotalSec(data.tmFundTime) : null;
            return new(data.dwFundData, bought, GameDay.Now);
        }
    }

    public bool OnLoadFundData() => Send(CMD_CL_LoadFundData, new CL_Pkt_LoadFundData { dwUserID = Me.GetUserID() });

    public bool OnTakeFundReward()
    {
        if (!IsBuyFunds())
            return Refuse(NotBought);
        if (IsGetAllReward())
            return Refuse(HasEnded);
        if (IsToDayHaveGet())
            return false;
        return Send(CMD_CL_TakeFundReward, new CL_Pkt_TakeFundReward { dwUserID = Me.GetUserID() });
    }

    public bool IsBuyFunds() => Fund.Bought is not null;

    /// <summary>Whether the fund has ended.</summary>
    public bool IsGetAllReward() => Fund.IsOver;

    public int GetNowDay() => Fund.Day;

    public bool IsToDayHaveGet() => Fund.IsTakenToday;

    public bool IsCheckByDay(byte monthDay) => Fund.IsTaken(monthDay);

    public DateTime GetCanBuyFundsEndTime()
    {
        var registered = SystemTime.Instance.GetDateTimeByTotalSec(lC_Pkt_LoadFundData?.tmRegisterTime ?? 0);
        return registered.AddHours(FishConfig.Instance.m_fishFundsConfig.TimeOfValidity);
    }

    /// <summary>Whether the fund is still on sale for this player.</summary>
    public bool IsNeedShowFunds() => lC_Pkt_LoadFundData is not null && GetCanBuyFundsEndTime() > GameDay.Now.Moment;

    /// <summary>The time left to buy the fund, as a text; empty if it is no longer on sale.</summary>
    public string GetNeesShowCountTime()
    {
        if (!IsNeedShowFunds())
            return "";
        var left = GetCanBuyFundsEndTime() - GameDay.Now.Moment;
        return left.TotalSeconds <= 60
            ? StringTable.Instance.GetString("CountDown_Second", left.TotalSeconds)
            : StringTable.Instance.GetString("CountDown", left.Days, left.Hours, left.Minutes);
    }

    /// <summary>Whether the player can still take today's reward.</summary>
    public bool IsNotGetReward() => IsBuyFunds() && !IsGetAllReward() && !IsToDayHaveGet();

    public bool GetMianFundsBtnShow() => IsBuyFunds() ? !IsGetAllReward() : IsNeedShowFunds();

    private static bool Refuse(int reason)
    {
        GlobalHallUIMgr.Instance.Tip($"FundsTakeFundRewardReuslt{reason}", TipSeconds);
        return false;
    }

    private void HandleLoadFundData(LC_Pkt_LoadFundData cmd)
    {
        lC_Pkt_LoadFundData = cmd;
        News.Instance.Tell(new FundsWndRefreshUI());
    }

    private void HandleTakeFundReward(LC_Pkt_TakeFundReward cmd)
    {
        switch (cmd.byResult)
        {
            case 0:
                OnLoadFundData();
                ShowReward();
                break;
            case 1 or 2 or 3:
                Refuse(cmd.byResult);
                break;
        }
    }

    private void ShowReward()
    {
        if (Fund.RewardToday is { } reward)
            Rewards.Show((ushort)reward, TipBox_0_ZiTi.Mission);
    }
}
