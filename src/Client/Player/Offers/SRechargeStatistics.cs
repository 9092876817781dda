using Dorvane.Client.Config;

namespace Dorvane.Client.Player;

/// <summary>How often the player has bought an offer: in all, and on the day of his last purchase.</summary>
public sealed record SRechargeStatistics(int RechargeID, int RechargeNum, int RechargeNumLastDay, DateTime RechargeLastTime)
{
    public static SRechargeStatistics Read(WebData entry) => new(
        entry["RechargeID"].To<int>(), entry["RechargeNum"].To<int>(), entry["RechargeNumLastDay"].To<int>(), entry["RechargeLastTime"].To<DateTime>());
}
