using System.Globalization;
using Dorvane.Client.Config;

namespace Dorvane.Client.Windows;

/// <summary>
/// The ways in which windows write amounts. From its least amount on, a unit counts; below the first, an amount stands as it is.
/// All of them look the same in every language but for the words in braces, which are keys of texts.
/// </summary>
public sealed class Money
{
    private const long W = 10_000, Y = 100_000_000;

    /// <summary>1234567</summary>
    public static readonly Money Plain = new();

    /// <summary>1,234,567</summary>
    public static readonly Money Full = new() { m_Form = "N0" };

    /// <summary>12.3456W, 1.2345Y. No more than seven digits count.</summary>
    public static readonly Money Short = new(new(W, W, "W", 4, Rest.Trimmed), new(Y + 1, Y, "Y", 4, Rest.Trimmed)) { m_IsRough = true };

    /// <summary>Prizes and what hangs on a mail: 2.5万</summary>
    public static readonly Money Prize = new(new Unit(W, W, "{Million}", 1, Rest.Trimmed)) { m_IsRough = true };

    /// <summary>Cards that are drawn: 2万</summary>
    public static readonly Money Card = new(new Unit(W, W, "{Million}"));

    /// <summary>What a player has won in all: 234W+</summary>
    public static readonly Money Record = new(new Unit(100 * W, W, "W+")) { m_Form = "N0" };

    /// <summary>In the lines that run over the screen: 9W</summary>
    public static readonly Money News = new(new Unit(W, W, "W"));

    /// <summary>On pictures that are passed on: 1.5W</summary>
    public static readonly Money Shared = new(new Unit(W, W, "W", 1, Rest.Trimmed));

    /// <summary>Fish that are sold from the pool: 1.234万, 1.5亿</summary>
    public static readonly Money Harvest = new(new(W, W, "{Million}", 3, Rest.Trimmed), new(Y + 1, Y, "{Billion}", 3, Rest.Trimmed)) { m_IsRough = true };

    /// <summary>The animal wheel: the player's own gold, 12.3 万</summary>
    public static readonly Money WheelPurse = new(new Unit(W, W, " {Million}", 1));

    /// <summary>All others at the wheel: 12.3万, but 10000.</summary>
    public static readonly Money WheelPlayer = new(new Unit(W + 1, W, "{Million}", 1));

    /// <summary>Who waits to be its banker: 0.9万</summary>
    public static readonly Money WheelQueue = new(new Unit(0, W, "{Million}", 1));

    /// <summary>Bets on it, whose unit is painted on the table: 12.3456</summary>
    public static readonly Money WheelBet = new(new Unit(W, W, "", 4, Rest.Trimmed)) { m_IsRough = true };

    /// <summary>Bets on cars and the gold of who watches: 1.2W, 2.0Y</summary>
    public static readonly Money CarBet = new(new(W, W, "W", 1, Rest.Rounded), new(Y + 1, Y, "Y", 1, Rest.Rounded));

    /// <summary>The gold of player, banker and queue there: 9.9W, 1.01Y</summary>
    public static readonly Money CarPurse = new(new(W + 1, W, "W", 1), new(Y, Y, "Y", 2));

    /// <summary>What a round there brings: 1.2 W</summary>
    public static readonly Money CarResult = new(new Unit(W, W, " W", 1, Rest.RoundedUp)) { m_HasBareZero = true };

    private readonly Unit[] m_Units;
    private string m_Form = "0";
    private bool m_IsRough;
    private bool m_HasBareZero;

    private Money(params Unit[] units) => m_Units = units;

    private enum Rest
    {
        Cut,
        Trimmed,
        Rounded,
        RoundedUp,
    }

    /// <summary>Takes any whole number, however large.</summary>
    public string Write(decimal amount)
    {
        var size = Math.Abs(m_IsRough ? (decimal)(float)amount : amount);
        var unit = Array.FindLast(m_Units, unit => size >= unit.From);
        if (unit.Size == 0)
            return amount.ToString(m_Form, CultureInfo.InvariantCulture);
        return (amount < 0 ? "-" : "") + unit.Write(size / unit.Size);
    }

    /// <summary>For labels that float up: gains are yellow and have a plus, losses are blue. 0 is a gain.</summary>
    public string WriteGain(decimal amount) => amount switch
    {
        < 0 => $"[35feff]{Write(amount)}[-]",
        0 when m_HasBareZero => $"[ffff00]{Write(amount)}[-]",
        _ => $"[ffff00]+{Write(amount)}[-]",
    };

    private readonly record struct Unit(long From, long Size, string Word, int Decimals = 0, Rest Rest = Rest.Cut)
    {
        public string Write(decimal count)
        {
            var fine = (decimal)Math.Pow(10, Decimals);
            count = Rest switch
            {
                Rest.Rounded => Math.Round(count, Decimals, MidpointRounding.AwayFromZero),
                Rest.RoundedUp => Math.Ceiling(count * fine) / fine,
                _ => Math.Floor(count * fine) / fine,
            };
            var digits = new string(Rest is Rest.Trimmed or Rest.RoundedUp ? '#' : '0', Decimals);
            return count.ToString("0." + digits, CultureInfo.InvariantCulture) + Spell(Word);
        }

        private static string Spell(string word) =>
            word.IndexOf('{') is >= 0 and var key ? word[..key] + StringTable.Instance.GetString(word[(key + 1)..^1]) : word;
    }
}
