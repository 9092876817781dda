using Dorvane.Client.Config;

namespace Dorvane.Client.Player;

/// <summary>How often a player has bought an offer: in all, and on the day of his last purchase.</summary>
public sealed record SRechargeStatistics(int RechargeID, int RechargeNum, int RechargeNumLastDay, DateTime RechargeLastTime)
{
    public static SRechargeStatistics Read(WebData entry) => new(
        entry["RechargeID"].To<int>(), entry["RechargeNum"].To<int>(), entry["RechargeNumLastDay"].To<int>(), entry["RechargeLastTime"].To<DateTime>());

    /// <summary>A purchase counts for 24 hours from the last one on, whatever the date.</summary>
    public int Today(DateTime now) => Utility.GetNumberDays(RechargeLastTime, now) == 0 ? RechargeNumLastDay : 0;
}
