using Dorvane.Client.Config;

namespace Dorvane.Client.Player;

/// <summary>
/// The benefits of the player's VIP level. At level 0, or at a level that the tables lack, he has only what every
/// player gets.
/// </summary>
public sealed class RoleVip : RoleManager
{
    private static tagRoleVipConfig Config => FishConfig.Instance.m_VipConfig;

    /// <summary>The next VIP level. Null if the player has the highest one, or one that the tables lack.</summary>
    public tagVipOnce? Next
    {
        get
        {
            var level = Me.GetVipLevel();
            // Level 0 isn't in the table. The next one after it is level 1.
            byte nextLevel = 1;
            if (level != 0)
                nextLevel = Config.VipMap.GetValueOrDefault(level)?.UpperVipLevel ?? 0;
            return Config.VipMap.GetValueOrDefault(nextLevel);
        }
    }

    /// <summary>The number of the next VIP level, or the player's own level if there is no next one.</summary>
    public byte NextLevel => Next?.VipLevel ?? Me.GetVipLevel();

    /// <summary>
    /// The money that the player has paid, as a fraction of what the next level requires; 1 if there is no next level.
    /// </summary>
    public float Progress
    {
        get
        {
            var needed = Next?.NeedRechatgeRMBSum ?? 0;
            return needed == 0 ? 1 : (float)Me.GetTotalRechargeSum() / needed;
        }
    }

    /// <summary>What the player's VIP level adds to the benefits that every player has; null at level 0.</summary>
    private static tagVipEffer? Extra
    {
        get
        {
            var level = Me.GetVipLevel();
            return level == 0 ? null : Config.VipMap.GetValueOrDefault(level)?.TotalLevel;
        }
    }

    public byte GetLauncherReBoundNum() => Add(Config.DefaultLauncherReBoundNum, Extra?.LauncherReBoundNum);

    /// <summary>
    /// How many prizes the player may buy with red packets each day. Ordinary game items don't count.
    /// </summary>
    public byte GetUseMedalSum() => Add(Config.DefaultUseMedalSum, Extra?.AddUseMedalSum);

    /// <summary>How often the player can get relief gold each day.</summary>
    public uint AddAlmsSum() => Add(Config.DefaultAlmsSum, Extra?.AddAlmsSum);

    /// <summary>How much relief gold the player gets each time.</summary>
    public uint AlmsGold() => FishConfig.Instance.m_RoleProtect.GoldWith(Extra?.AddAlmsRate ?? 0);

    public float AddMonthScoreRate() => Rate(Extra?.AddMonthScoreRate);

    public float AddRechargeRebate() => Rate(Extra?.AddRechargeRebate);

    public float AddCatchFishRate() => Rate(Extra?.AddCatchFishRate);

    public float AddAlmsRate() => Rate(Extra?.AddAlmsRate);

    private static byte Add(byte common, byte? extra) => (byte)Math.Min(byte.MaxValue, common + (extra ?? 0));

    private static float Rate(uint? percent) => ((percent ?? 0) + 100f) / 100f;
}
