namespace Dorvane.Client.Config;

/// <summary>The benefits of one or several VIP levels. Rates are in percent.</summary>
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

    /// <summary>1 if the VIP level has this feature, like the next two. Each level lists all of them that it has: <see cref="Sum"/> leaves them out.</summary>
    public byte IsCanLauncherLocking;
    public byte IsCanLauncherCrazy;
    public byte IsCanLauncherAutoFire;

    public Dictionary<byte, byte> CanUseLauncher = [];

    /// <summary>The benefits of several levels together.</summary>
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
