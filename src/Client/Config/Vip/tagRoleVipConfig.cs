namespace Dorvane.Client.Config;

/// <summary>What players without a VIP level have, and the VIP levels.</summary>
public sealed class tagRoleVipConfig
{
    public byte DefaultLauncherReBoundNum;
    public byte DefaultAlmsSum;
    public byte DefaultUseMedalSum;
    public float DefaultTaxRateTamsel;
    public uint dwDefaultAddFriendSum;
    public uint dwDefaultTaxRate;
    public byte MustBeBindPhoneVipLevel;

    /// <summary>
    /// 1 if all players may use rapid fire, whatever their VIP level. bIsCanLauncherAutoFire does the same for auto
    /// fire.
    /// </summary>
    public byte bIsCanLauncherCrazy;
    public byte bIsCanLauncherAutoFire;

    public OrderedDictionary<byte, tagVipOnce> VipMap = [];

    /// <summary>The VIP level that unlocks a cannon; 0 if none does.</summary>
    public byte GetVipLevelBuLauncherType(byte launcherType)
    {
        var first = VipMap.Values.FirstOrDefault(vip => vip.CurrceyLevel.CanUseLauncher.ContainsKey(launcherType));
        return first?.VipLevel ?? 0;
    }

    public bool IsCanUseAutoSKill(byte byVipLevel) =>
        bIsCanLauncherAutoFire == 1 || VipMap.GetValueOrDefault(byVipLevel)?.CurrceyLevel.IsCanLauncherAutoFire == 1;

    public bool IsCanUseCrazySkill(byte byVipLevel) =>
        bIsCanLauncherCrazy == 1 || VipMap.GetValueOrDefault(byVipLevel)?.CurrceyLevel.IsCanLauncherCrazy == 1;

    /// <summary>The lowest VIP level with auto fire; 0 if none has it.</summary>
    public byte GetAutoNeedVip() => Lowest(static level => level.IsCanLauncherAutoFire == 1);

    /// <summary>The lowest VIP level with rapid fire; 0 if none has it.</summary>
    public byte GetCrazySkillNeedVip() => Lowest(static level => level.IsCanLauncherCrazy == 1);

    public uint GetMaxFriendSum(byte byVipLevel)
    {
        var benefits = VipMap.GetValueOrDefault(byVipLevel)?.TotalLevel;
        var moreFriends = benefits?.dwAddFriendSum ?? 0;
        return dwDefaultAddFriendSum + moreFriends;
    }

    private byte Lowest(Func<tagVipEffer, bool> opens)
    {
        var opening = VipMap.Values.Where(vip => opens(vip.CurrceyLevel));
        var lowest = opening.MinBy(static vip => vip.VipLevel);
        return lowest?.VipLevel ?? 0;
    }
}
