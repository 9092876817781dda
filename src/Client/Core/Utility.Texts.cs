using System.Globalization;
using Dorvane.Client.Config;

namespace Dorvane.Client.Core;

/// <summary>Numbers and names as the windows show them, the same in every language.</summary>
public static partial class Utility
{
    public static string NumberToStr(long number) => number.ToString("N0", CultureInfo.InvariantCulture);

    public static string GetRewardPoolShow(ulong value) => value.ToString("N0", CultureInfo.InvariantCulture);

    /// <summary>W stands for ten thousand, Y for a hundred million.</summary>
    public static string NumberToStr_Million(uint n)
    {
        float value = n;
        return value switch
        {
            < 10_000 => n.ToString(CultureInfo.InvariantCulture),
            <= 100_000_000 => myToString(value / 10_000, 4) + "W",
            _ => myToString(value / 100_000_000, 4) + "Y",
        };
    }

    /// <summary>At most so many decimals; the rest is cut, not rounded, and no zeros stand at the end.</summary>
    public static string myToString(float num, int scale)
    {
        // As a decimal: a float's seven sure digits, and never an exponent.
        var text = ((decimal)num).ToString(CultureInfo.InvariantCulture);
        var point = text.IndexOf('.');
        return point < 0 ? text : text[..Math.Min(text.Length, point + 1 + scale)].TrimEnd('0').TrimEnd('.');
    }

    /// <summary>Medals are stored whole and shown divided.</summary>
    public static string GetMedalNumShow(uint n) => Medals(n, "0.00");

    public static string GetMedalNumShow1(uint n) => Medals(n, "0.0");

    public static string GetMedalNumShow(float v) => myToString(v / FishConfig.Instance.m_FishHongBaoConfig.ShowMedalRate, 2);

    /// <summary>A long name is cut and gets three dots. Rare characters take two places and are never cut in half.</summary>
    public static string GetNameStr(string nick, int n)
    {
        if (n >= nick.Length)
            return nick;
        return nick[..(char.IsLowSurrogate(nick[n]) ? n - 1 : n)] + "...";
    }

    /// <summary>Whole days, negative when the end comes first.</summary>
    public static int GetNumberDays(DateTime start, DateTime end) => (int)(end - start).TotalDays;

    private static string Medals(uint n, string form) =>
        Math.Round((decimal)n / (decimal)FishConfig.Instance.m_FishHongBaoConfig.ShowMedalRate, form.Length - 2, MidpointRounding.AwayFromZero).ToString(form, CultureInfo.InvariantCulture);
}
