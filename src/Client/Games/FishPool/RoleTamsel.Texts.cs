using System.Globalization;
using Dorvane.Client.Config;

namespace Dorvane.Client.Games.FishPool;

/// <summary>Texts for the weight of fish, tax and waiting times.</summary>
public sealed partial class RoleTamsel
{
    /// <summary>Converts gold to the weight of a fish, such as "1.5kg".</summary>
    /// <param name="isMine">True for the weight of the fish in the current pool, whatever <paramref name="goldNum"/>
    /// is.</param>
    public string GetWeightStr(bool isMine, long goldNum)
    {
        if (isMine)
            goldNum = curTamsel?.nSafeBoxGlobel ?? 0;
        return KilosText(GetGrams(goldNum));
    }

    /// <summary>Converts gold to a weight as the log writes it: "999g", "2kg" or "1.50kg".</summary>
    public static string GetFeedStr(long goldNum)
    {
        var grams = GetGrams(goldNum);
        if (grams < 1000)
            return string.Create(CultureInfo.InvariantCulture, $"{grams}g");
        if (grams % 1000 == 0)
            return KilosText(grams);
        return string.Create(CultureInfo.InvariantCulture, $"{grams / 1000m:N2}kg");
    }

    /// <summary>Weight that the fish gains from <paramref name="buyNum"/> units of feed, after tax.</summary>
    public string GetTaxRateGet(uint buyNum) => KilosText((1 - (decimal)GetTaxRate()) * GetFeedGrams(buyNum));

    /// <summary>Weight that is lost as tax on <paramref name="buyNum"/> units of feed.</summary>
    public string GetTaxRate(uint buyNum) => KilosText((decimal)GetTaxRate() * GetFeedGrams(buyNum));

    /// <summary>
    /// Fraction of the feed that is taken as tax in the current pool. It depends on the player's or the owner's VIP
    /// level, whichever is higher.
    /// </summary>
    public float GetTaxRate()
    {
        var ownerLevel = curTamsel?.byVipLevel ?? 0;
        return GetTaxRate(FishConfig.Instance, Math.Max(Me.GetVipLevel(), ownerLevel));
    }

    /// <summary>Fraction of the feed that is taken as tax at a VIP level.</summary>
    public static float GetTaxRate(FishConfig tables, byte vipLevel)
    {
        if (vipLevel != 0 && tables.m_VipConfig.VipMap.TryGetValue(vipLevel, out var vip))
            return vip.TaxRate;
        return tables.m_VipConfig.DefaultTaxRateTamsel;
    }

    /// <summary>Time until the player may steal or clean again, such as "10分钟" or, below two minutes, "119秒".</summary>
    public string GetCountDownStr()
    {
        var secondsLeft = IsCountDownFinish() ? 0 : Config.ActionTime - SecondsSinceAction;
        return secondsLeft >= 120
            ? StringTable.Instance.GetString("Tamsel_Minutes", secondsLeft / 60)
            : StringTable.Instance.GetString("Tamsel_Seconds", secondsLeft);
    }

    /// <summary>
    /// The weight class of the fish in the current pool, which decides how it looks; null if there is none.
    /// </summary>
    public tagTamsel_Weight? GetFishWeight() => curTamsel is { } pool ? GetFishWeight(pool.nSafeBoxGlobel) : null;

    public static string? GetFishWeightName(long goldnum) => GetFishWeight(goldnum)?.FishName;

    private static tagTamsel_Weight? GetFishWeight(long gold)
    {
        var grams = GetGrams(gold);
        return Config.Tamsel_WeightDict.Values.FirstOrDefault(weight =>
            weight.MiniWeight <= grams && grams < weight.MaxWeight
        );
    }

    private static long GetGrams(long gold) => Config.FishRate == 0 ? 0 : gold / Config.FishRate;

    private static decimal GetFeedGrams(uint units) =>
        Config.FishRate == 0 ? 0 : (decimal)units * Config.FeedRate / Config.FishRate;

    private static string KilosText(decimal grams) =>
        string.Create(CultureInfo.InvariantCulture, $"{grams / 1000:0.###}kg");
}
