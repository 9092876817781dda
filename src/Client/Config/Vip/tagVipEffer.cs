namespace Dorvane.Client.Config;

/// <summary>What VIP levels give. The rates are of 100.</summary>
public sealed class tagVipEffer
{
    public byte LauncherReBoundNum;
    public byte AddAlmsSum;
    public uint AddAlmsRate;
    public uint AddMonthScoreRate;
    public uint AddRechargeRebate;
    public uint AddCatchFishRate;
    public byte AddUseMedalSum;
    public uint dwAddFriendSum;

    /// <summary>These three do not add up: a level has them by itself or not at all.</summary>
    public byte IsCanLauncherLocking;
    public byte IsCanLauncherCrazy;
    public byte IsCanLauncherAutoFire;

    public Dictionary<byte, byte> CanUseLauncher = [];

    /// <summary>All that these levels give together.</summary>
    public static tagVipEffer Sum(IEnumerable<tagVipEffer> levels)
    {
        var sum = new tagVipEffer();
        foreach (var level in levels)
        {
            unchecked
            {
                sum.LauncherReBoundNum += level.LauncherReBoundNum;
                sum.AddAlmsSum += level.AddAlmsSum;
                sum.AddUseMedalSum += level.AddUseMedalSum;
                sum.AddAlmsRate += level.AddAlmsRate;
                sum.AddMonthScoreRate += level.AddMonthScoreRate;
                sum.AddRechargeRebate += level.AddRechargeRebate;
                sum.AddCatchFishRate += level.AddCatchFishRate;
                sum.dwAddFriendSum += level.dwAddFriendSum;
            }
            foreach (var launcher in level.CanUseLauncher.Keys)
                sum.CanUseLauncher[launcher] = 1;
        }
        return sum;
    }
}
