using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;
using static Dorvane.Client.Player.UserOperateMessage;

namespace Dorvane.Client.Player;

/// <summary>
/// The month card: it is valid for some weeks and gives a reward each day. The player's record names his card, which
/// may have expired.
/// </summary>
public sealed class RoleMonthCard : RoleManager
{
    private static DateTime Now => GameDay.Now.Moment;

    private static tagMonthCard? Card =>
        FishConfig.Instance.m_MonthCardConfig.MonthCardMap.GetValueOrDefault(Me.GetMonthCardID());

    /// <summary>
    /// Whether a new reward is due if the last one was taken at <paramref name="last"/>. There is one for each game
    /// day, from its first second.
    /// </summary>
    public static bool IsCanGetReward(DateTime last) => !GameDay.Now.HasSeen(last);

    public bool IsInMonthCard() => Me.GetMonthCardID() != 0 && Now <= Me.GetMonthCardEndTime();

    public bool IsInMonthCardByID(uint monthCardID) =>
        monthCardID == Me.GetMonthCardID() && Now < Me.GetMonthCardEndTime();

    public bool IsCanGetRoleMonthCardReward() => IsInMonthCard() && IsCanGetReward(Me.GetMonthCardRewardTime());

    public bool IsCanGetRoleMonthCardRewardByID(uint monthCardID) =>
        IsInMonthCardByID(monthCardID) && IsCanGetReward(Me.GetMonthCardRewardTime());

    public bool GetRoleMonthCardReward()
    {
        if (!IsInMonthCard())
            return Fail(UOM_Role_MonthCardReward_Failed_1);
        return IsCanGetReward(Me.GetMonthCardRewardTime())
            ? Send(NetCmdType.CMD_CL_GetMonthCardReward, new CL_Cmd_GetMonthCardReward())
            : Fail(UOM_Role_MonthCardReward_Failed_2);
    }

    public bool IsCanAutoFire() => IsInMonthCard() && Card?.IsCanAutoFire == true;

    /// <summary>
    /// The factor for lottery scores that the configuration table gives the card; 1 without a valid card. The scores
    /// aren't multiplied by it.
    /// </summary>
    public float AddLotteryRate()
    {
        if (!IsInMonthCard() || Card is not { } card)
            return 1;
        return (card.AddLotteryRate + 100) / 100f;
    }

    public bool IsMonthCardByShopID(uint shopID) =>
        FishConfig.Instance.m_MonthCardConfig.MonthCardMap.Values.Any(card => card.ShopBuyID == shopID);
}
