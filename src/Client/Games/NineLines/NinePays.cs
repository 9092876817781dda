using System.Globalization;
using System.Xml.Linq;
using Dorvane.Client.Config;
using static Dorvane.Client.Games.NineLines.Trov_CardType;

namespace Dorvane.Client.Games.NineLines;

/// <summary>What the slot pays and how often, by the table that the hall plays by and the help shows.</summary>
public sealed class NinePays
{
    private static readonly string[] m_Runs = ["Three", "Four", "Five"];

    private readonly uint[][] m_Pays;
    private readonly uint[] m_Wheel;
    private readonly Dictionary<BetType, decimal> m_Dice;
    private readonly Dictionary<Trov_Award, uint> m_Screens;

    /// <param name="odds">All of the hall's.</param>
    public NinePays(XElement odds)
    {
        var table = odds.Child("Trov");
        XElement[] symbols = [.. table.Elements("Symbol").OrderBy(static symbol => symbol.U8("ID"))];
        Weights = [.. symbols.Select(static symbol => symbol.U32("Weight"))];
        m_Pays = [.. symbols.Select(static symbol => m_Runs.Select(run => symbol.U32(run)).ToArray())];
        m_Wheel = [.. symbols.Select(static symbol => symbol.U32("Wheel"))];
        (WheelThree, WheelFour) = (table.U32("WheelThree"), table.U32("WheelFour"));
        m_Dice = table.Elements("Dice").ToDictionary(static bet => Enum.Parse<BetType>(bet.Text("Bet")), static bet => decimal.Parse(bet.Text("Pay"), CultureInfo.InvariantCulture));
        m_Screens = table.Elements("Screen").ToDictionary(static screen => Enum.Parse<Trov_Award>(screen.Text("Of")), static screen => screen.U32("Pay"));
    }

    /// <summary>How often each symbol comes, from the wild on.</summary>
    public IReadOnlyList<uint> Weights { get; }

    /// <summary>What the first or the last three cells in the wheel's middle bring more when they show where the light stopped, in total bets.</summary>
    public uint WheelThree { get; }

    /// <summary>The same for all four.</summary>
    public uint WheelFour { get; }

    /// <summary>For each gold that is bet on a line: the run, or the wilds that it begins with, whichever is worth more.</summary>
    public uint Of(NineRun run) => Math.Max(Of(run.Symbol, run.Length), Of(Trov, run.Wilds));

    /// <summary>Both ends are paid, but five in a row once.</summary>
    public uint Of(in NineLine line) => line.IsFive ? Math.Max(Of(line.Left), Of(line.Right)) : Of(line.Left) + Of(line.Right);

    /// <summary>A window that is one picture, in total bets.</summary>
    public uint Of(Trov_Award screen) => m_Screens.GetValueOrDefault(screen);

    /// <summary>What a stop of the bonus wheel brings, in total bets: nothing, unless a cell in its middle shows the same symbol.</summary>
    /// <param name="cells">All four.</param>
    public uint WheelStop(Trov_CardType symbol, byte[] cells) => Array.ConvertAll(cells, cell => cell == (byte)symbol) switch
    {
        [true, true, true, true] => m_Wheel[(int)symbol] + WheelFour,
        [true, true, true, _] or [_, true, true, true] => m_Wheel[(int)symbol] + WheelThree,
        var hits => hits.Contains(true) ? m_Wheel[(int)symbol] : 0,
    };

    /// <summary>What a guessed throw makes of each gold.</summary>
    public decimal Dice(BetType bet) => m_Dice[bet];

    /// <summary>Whether the whole window is one picture; Varnok where it is none. Wilds fit in everywhere.</summary>
    public static Trov_Award ScreenOf(Trov_CardType[] cells)
    {
        Trov_CardType[] kinds = [.. cells.Where(static cell => cell != Trov).Distinct()];
        return kinds.Length <= 1 ? Trov_Award.Alike
            : Array.TrueForAll(kinds, static kind => kind is DaDao or Qiang or FuTou) ? Trov_Award.Weapons
            : Array.TrueForAll(kinds, static kind => kind is HeroA or HeroB or HeroC) ? Trov_Award.People
            : Trov_Award.Varnok;
    }

    private uint Of(Trov_CardType symbol, int length) => length < 3 ? 0 : m_Pays[(int)symbol][length - 3];
}
