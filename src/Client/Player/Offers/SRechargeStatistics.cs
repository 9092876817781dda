using Dorvane.Client.Config;

namespace Dorvane.Client.Player;

/// <summary>
/// How often a player has bought an offer: in all, and in the 24 hours before his last purchase, which is included.
/// </summary>
public sealed record SRechargeStatistics(
    int RechargeID,
    int RechargeNum,
    int RechargeNumLastDay,
    DateTime RechargeLastTime
)
{
    public static SRechargeStatistics Read(WebData entry) =>
        new(
            entry["RechargeID"].To<int>(),
            entry["RechargeNum"].To<int>(),
            entry["RechargeNumLastDay"].To<int>(),
            entry["RechargeLastTime"].To<DateTime>()
        );

    /// <summary>
    /// Returns how many purchases count towards the daily limit: the recent ones until 24 hours after the last
    /// purchase, whatever the date, and then none.
    /// </summary>
    public int Today(DateTime now) => Utility.GetNumberDays(RechargeLastTime, now) == 0 ? RechargeNumLastDay : 0;
}
