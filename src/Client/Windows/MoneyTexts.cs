using System.Globalization;
using Dorvane.Client.Config;

namespace Dorvane.Client.Windows;

/// <summary>The most common of these texts, by the names that everybody knows.</summary>
public static class MoneyTexts
{
    extension(Utility)
    {
        public static string NumberToStr(decimal number) => Money.Full.Write(number);

        public static string GetRewardPoolShow(ulong value) => Money.Full.Write(value);

        /// <summary>W stands for ten thousand, Y for a hundred million.</summary>
        public static string NumberToStr_Million(uint n) => Money.Short.Write(n);

        /// <summary>Medals are stored whole and shown divided.</summary>
        public static string GetMedalNumShow(uint n) => WriteMedals(n, "0.00");

        public static string GetMedalNumShow1(uint n) => WriteMedals(n, "0.0");

        public static string GetMedalNumShow(float v) => Utility.myToString(v / FishConfig.Instance.m_FishHongBaoConfig.ShowMedalRate, 2);

        /// <summary>At most so many decimals; the rest is cut, not rounded, and no zeros stand at the end.</summary>
        public static string myToString(float num, int scale)
        {
            // As a decimal: a float's seven sure digits, and never an exponent.
            var text = ((decimal)num).ToString(CultureInfo.InvariantCulture);
            var point = text.IndexOf('.');
            return point < 0 ? text : text[..Math.Min(text.Length, point + 1 + scale)].TrimEnd('0').TrimEnd('.');
        }
    }

    private static string WriteMedals(uint n, string form) =>
        (n / (decimal)FishConfig.Instance.m_FishHongBaoConfig.ShowMedalRate).ToString(form, CultureInfo.InvariantCulture);
}
