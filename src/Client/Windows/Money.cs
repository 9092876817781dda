using System.Globalization;
using Dorvane.Client.Config;

namespace Dorvane.Client.Windows;

/// <summary>
/// The styles in which windows show amounts. An amount is written in the largest unit whose minimum it reaches, and in
/// full if it is below all of them. W stands for ten thousand, Y for a hundred million. A unit in braces is a key of
/// the string table; everything else is the same in all languages.
/// </summary>
public sealed class Money
{
    private const long W = 10_000;
    private const long Y = 100_000_000;

    /// <summary>1234567</summary>
    public static readonly Money Plain = new();

    /// <summary>1,234,567</summary>
    public static readonly Money Full = new() { m_Form = "N0" };

    /// <summary>12.3456W, 1.2345Y. The amount is first rounded to seven digits.</summary>
    public static readonly Money Short = new(new(W, W, "W", 4, Rest.Trimmed), new(Y + 1, Y, "Y", 4, Rest.Trimmed))
    {
        m_IsRough = true,
    };

    /// <summary>Gifts and mail attachments: 2.5万</summary>
    public static readonly Money Prize = new(new Unit(W, W, "{Million}", 1, Rest.Trimmed)) { m_IsRough = true };

    /// <summary>Lottery cards, the player's result at the animal wheel, and the gold that a banker needs: 2万</summary>
    public static readonly Money Card = new(new Unit(W, W, "{Million}"));

    /// <summary>Totals on a player's profile, such as the gold that he has won: 234W+</summary>
    public static readonly Money Record = new(new Unit(100 * W, W, "W+")) { m_Form = "N0" };

    /// <summary>The news that scrolls across the screen: 9W</summary>
    public static readonly Money News = new(new Unit(W, W, "W"));

    /// <summary>Pictures that the player shares: 1.5W</summary>
    public static readonly Money Shared = new(new Unit(W, W, "W", 1, Rest.Trimmed));

    /// <summary>What a fish from the pool sells for: 1.234万, 1.5亿</summary>
    public static readonly Money Harvest = new(
        new(W, W, "{Million}", 3, Rest.Trimmed),
        new(Y + 1, Y, "{Billion}", 3, Rest.Trimmed)
    )
    {
        m_IsRough = true,
    };

    /// <summary>Animal wheel, the player's own gold: 12.3 万</summary>
    public static readonly Money WheelPurse = new(new Unit(W, W, " {Million}", 1));

    /// <summary>
    /// Animal wheel, the gold of the banker and the other players: 12.3万. Exactly 10000 is written in full.
    /// </summary>
    public static readonly Money WheelPlayer = new(new Unit(W + 1, W, "{Million}", 1));

    /// <summary>Animal wheel, the gold of players who queue to be the banker: 0.9万</summary>
    public static readonly Money WheelQueue = new(new Unit(0, W, "{Million}", 1));

    /// <summary>Animal wheel, bets: 12.3456. The unit is painted on the table.</summary>
    public static readonly Money WheelBet = new(new Unit(W, W, "", 4, Rest.Trimmed)) { m_IsRough = true };

    /// <summary>Speed race, bets: 1.2W, 2.0Y</summary>
    public static readonly Money CarBet = new(new(W, W, "W", 1, Rest.Rounded), new(Y + 1, Y, "Y", 1, Rest.Rounded));

    /// <summary>Speed race, the gold of all players, including the banker: 9.9W, 1.01Y</summary>
    public static readonly Money CarPurse = new(new(W + 1, W, "W", 1), new(Y, Y, "Y", 2));

    /// <summary>Speed race, what the player wins or loses in a round: 1.2 W</summary>
    public static readonly Money CarResult = new(new Unit(W, W, " W", 1, Rest.RoundedUp)) { m_HasBareZero = true };

    private readonly Unit[] m_Units;
    private string m_Form = "0";
    private bool m_IsRough;
    private bool m_HasBareZero;

    private Money(params Unit[] units) => m_Units = units;

    /// <summary>What happens to the decimals that aren't written.</summary>
    private enum Rest
    {
        /// <summary>They are cut off. With one decimal, 2.09 becomes 2.0.</summary>
        Cut,

        /// <summary>They are cut off, and so are zeros at the end: 2.09 becomes 2.</summary>
        Trimmed,

        /// <summary>The amount is rounded: 2.09 becomes 2.1, and 2.04 becomes 2.0.</summary>
        Rounded,

        /// <summary>The amount is rounded up, and zeros at the end are cut off: 2.01 becomes 2.1.</summary>
        RoundedUp,
    }

    /// <summary>Writes a whole number of any size in this style.</summary>
    public string Write(decimal amount)
    {
        // The conversion to float rounds the amount to seven digits.
        var written = m_IsRough ? (decimal)(float)amount : amount;
        var withoutSign = Math.Abs(written);
        var index = Array.FindLastIndex(m_Units, candidate => withoutSign >= candidate.From);
        var isBelowAllUnits = index < 0;
        if (isBelowAllUnits)
            return written.ToString(m_Form, CultureInfo.InvariantCulture);
        var unit = m_Units[index];
        var sign = amount < 0 ? "-" : "";
        return sign + unit.Write(withoutSign / unit.Size);
    }

    /// <summary>
    /// Writes a gain or loss for a label that floats up: gains are yellow with a plus sign, losses blue. 0 looks like a
    /// gain, but has no sign in <see cref="CarResult"/>.
    /// </summary>
    public string WriteGain(decimal amount) =>
        amount switch
        {
            < 0 => $"[35feff]{Write(amount)}[-]",
            0 when m_HasBareZero => $"[ffff00]{Write(amount)}[-]",
            _ => $"[ffff00]+{Write(amount)}[-]",
        };

    /// <param name="From">The smallest amount that is written in this unit.</param>
    /// <param name="Size">The amount that the unit stands for.</param>
    private readonly record struct Unit(long From, long Size, string Word, int Decimals = 0, Rest Rest = Rest.Cut)
    {
        public string Write(decimal count)
        {
            var rounding = Rest switch
            {
                Rest.Cut or Rest.Trimmed => MidpointRounding.ToZero,
                Rest.RoundedUp => MidpointRounding.ToPositiveInfinity,
                _ => MidpointRounding.AwayFromZero,
            };
            var rounded = Math.Round(count, Decimals, rounding);

            // In a number format, "0" always writes a digit, and "#" drops zeros at the end.
            var dropsZeros = Rest is Rest.Trimmed or Rest.RoundedUp;
            var decimalFormat = new string(dropsZeros ? '#' : '0', Decimals);
            return rounded.ToString("0." + decimalFormat, CultureInfo.InvariantCulture) + Spell(Word);
        }

        /// <summary>Replaces a key in braces at the end of the word by its text.</summary>
        private static string Spell(string word)
        {
            var brace = word.IndexOf('{');
            if (brace < 0)
                return word;
            var key = word[(brace + 1)..^1];
            return word[..brace] + StringTable.Instance.GetString(key);
        }
    }
}
