using System.Globalization;
using Dorvane.Client.Config;

namespace Dorvane.Client.Windows;

/// <summary>
/// Extends Utility with shortcuts for the most common styles of <see cref="Money"/>, and with texts for amounts of
/// medals.
/// </summary>
public static class MoneyTexts
{
    extension(Utility)
    {
        public static string NumberToStr(decimal number) => Money.Full.Write(number);

        public static string GetRewardPoolShow(ulong value) => Money.Full.Write(value);

        /// <summary>
        /// Writes an amount in the style <see cref="Money.Short"/>, such as 12.3456W. W stands for ten thousand, Y for
        /// a hundred million.
        /// </summary>
        public static string NumberToStr_Million(uint n) => Money.Short.Write(n);

        /// <summary>Medals are stored as whole numbers and shown divided by ShowMedalRate.</summary>
        public static string GetMedalNumShow(uint n) => WriteMedals(n, "0.00");

        public static string GetMedalNumShow1(uint n) => WriteMedals(n, "0.0");

        public static string GetMedalNumShow(float v) =>
            Utility.myToString(v / FishConfig.Instance.m_FishHongBaoConfig.ShowMedalRate, 2);

        /// <summary>
        /// Writes a number with at most <paramref name="scale"/> decimals. Further ones are cut off, not rounded, and
        /// zeros at the end are left out.
        /// </summary>
        public static string myToString(float num, int scale)
        {
            // A decimal keeps the seven reliable digits of a float and is never written with an exponent.
            var text = ((decimal)num).ToString(CultureInfo.InvariantCulture);
            var point = text.IndexOf('.');
            if (point < 0)
                return text;
            var length = Math.Min(text.Length, point + 1 + scale);
            return text[..length].TrimEnd('0').TrimEnd('.');
        }
    }

    private static string WriteMedals(uint n, string form)
    {
        var medals = n / (decimal)FishConfig.Instance.m_FishHongBaoConfig.ShowMedalRate;
        return medals.ToString(form, CultureInfo.InvariantCulture);
    }
}
