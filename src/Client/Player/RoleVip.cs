using Dorvane.Client.Config;

namespace Dorvane.Client.Player;

/// <summary>What the player's VIP level gives him. Level 0, or one that our tables lack, gives what everybody has.</summary>
public sealed class RoleVip : RoleManager
{
    private static tagRoleVipConfig Config => FishConfig.Instance.m_VipConfig;

    /// <summary>What he pays towards; null at the top, which a level beyond our tables is, too.</summary>
    public tagVipOnce? Next => Config.VipMap.GetValueOrDefault(Me.GetVipLevel() is not 0 and var level ? Config.VipMap.GetValueOrDefault(level)?.UpperVipLevel ?? 0 : (byte)1);

    /// <summary>Its number; at the top his own.</summary>
    public byte NextLevel => Next?.VipLevel ?? Me.GetVipLevel();

    /// <summary>What he has paid, of what the next level asks for. 1 at the top.</summary>
    public float Progress => Next is { NeedRechatgeRMBSum: > 0 and var need } ? (float)Me.GetTotalRechargeSum() / need : 1;

    private static tagVipEffer? Extra => Me.GetVipLevel() is not 0 and var level ? Config.VipMap.GetValueOrDefault(level)?.TotalLevel : null;

    public byte GetLauncherReBoundNum() => Add(Config.DefaultLauncherReBoundNum, Extra?.LauncherReBoundNum);

    /// <summary>Prizes that he may buy with medals.</summary>
    public byte GetUseMedalSum() => Add(Config.DefaultUseMedalSum, Extra?.AddUseMedalSum);

    /// <summary>Gifts of relief gold a day.</summary>
    public uint AddAlmsSum() => Add(Config.DefaultAlmsSum, Extra?.AddAlmsSum);

    /// <summary>In each of them.</summary>
    public uint AlmsGold() => FishConfig.Instance.m_RoleProtect.GoldWith(Extra?.AddAlmsRate ?? 0);

    public float AddMonthScoreRate() => Rate(Extra?.AddMonthScoreRate);

    public float AddRechargeRebate() => Rate(Extra?.AddRechargeRebate);

    public float AddCatchFishRate() => Rate(Extra?.AddCatchFishRate);

    public float AddAlmsRate() => Rate(Extra?.AddAlmsRate);

    private static byte Add(byte common, byte? extra) => (byte)Math.Min(byte.MaxValue, common + (extra ?? 0));

    private static float Rate(uint? percent) => ((percent ?? 0) + 100f) / 100f;
}
