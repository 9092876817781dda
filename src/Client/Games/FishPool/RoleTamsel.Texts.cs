using System.Globalization;
using Dorvane.Client.Config;

namespace Dorvane.Client.Games.FishPool;

/// <summary>Gold as the weight of a fish.</summary>
public sealed partial class RoleTamsel
{
    /// <summary>1.5kg</summary>
    /// <param name="isMine">That of the pool the player looks at, whatever gold is given.</param>
    public string GetWeightStr(bool isMine, long goldNum) => Kilos(GetGrams(isMine ? curTamsel?.nSafeBoxGlobel ?? 0 : goldNum));

    /// <summary>As the log writes it: 999g, 2kg, 1.50kg</summary>
    public static string GetFeedStr(long goldNum) => GetGrams(goldNum) switch
    {
        < 1000 and var grams => string.Create(CultureInfo.InvariantCulture, $"{grams}g"),
        var grams when grams % 1000 == 0 => Kilos(grams),
        var grams => string.Create(CultureInfo.InvariantCulture, $"{grams / 1000m:N2}kg"),
    };

    /// <summary>What so many units of feed add to the fish.</summary>
    public string GetTaxRateGet(uint buyNum) => Kilos((1 - (decimal)GetTaxRate()) * GetFeedGrams(buyNum));

    /// <summary>What of it is lost as tax.</summary>
    public string GetTaxRate(uint buyNum) => Kilos((decimal)GetTaxRate() * GetFeedGrams(buyNum));

    /// <summary>The higher VIP level of the two players counts.</summary>
    public float GetTaxRate() => GetTaxRate(FishConfig.Instance, Math.Max(Me.GetVipLevel(), curTamsel?.byVipLevel ?? 0));

    /// <summary>The share of a feed that is taken as tax.</summary>
    public static float GetTaxRate(FishConfig tables, byte vipLevel) =>
        vipLevel != 0 && tables.m_VipConfig.VipMap.TryGetValue(vipLevel, out var vip) ? vip.TaxRate : tables.m_VipConfig.DefaultTaxRateTamsel;

    /// <summary>10分钟, 119秒</summary>
    public string GetCountDownStr()
    {
        var left = IsCountDownFinish() ? 0 : Config.ActionTime - Elapsed;
        return left >= 120 ? StringTable.Instance.GetString("Tamsel_Minutes", left / 60) : StringTable.Instance.GetString("Tamsel_Seconds", left);
    }

    /// <summary>How the fish looks that the player looks at.</summary>
    public tagTamsel_Weight? GetFishWeight() => curTamsel is { } pool ? GetFishWeight(pool.nSafeBoxGlobel) : null;

    public static string? GetFishWeightName(long goldnum) => GetFishWeight(goldnum)?.FishName;

    private static tagTamsel_Weight? GetFishWeight(long gold)
    {
        var grams = GetGrams(gold);
        return Config.Tamsel_WeightDict.Values.FirstOrDefault(weight => weight.MiniWeight <= grams && grams < weight.MaxWeight);
    }

    private static long GetGrams(long gold) => Config.FishRate == 0 ? 0 : gold / Config.FishRate;

    private static decimal GetFeedGrams(uint units) => Config.FishRate == 0 ? 0 : (decimal)units * Config.FeedRate / Config.FishRate;

    private static string Kilos(decimal grams) => string.Create(CultureInfo.InvariantCulture, $"{grams / 1000:0.###}kg");
}
