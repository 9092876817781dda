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

    /// <summary>
    /// 1 if players of the VIP level have this feature; the same applies to the next two fields. The table lists them
    /// in full for each level, not only what the level adds, so <see cref="Sum"/> leaves them out.
    /// </summary>
    public byte IsCanLauncherLocking;
    public byte IsCanLauncherCrazy;
    public byte IsCanLauncherAutoFire;

    public Dictionary<byte, byte> CanUseLauncher = [];

    /// <summary>The benefits of several levels together, except for the three IsCanLauncher... features.</summary>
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
