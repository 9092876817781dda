using System.Globalization;
using System.Xml.Linq;
using Dorvane.Client.Config;
using static Dorvane.Client.Games.NineLines.Trov_CardType;

namespace Dorvane.Client.Games.NineLines;

/// <summary>
/// What the slot pays, and how often each symbol comes. The hall plays by this table, and the help pages show it.
/// </summary>
public sealed class NinePays
{
    private const int ShortestRun = 3;

    /// <summary>Attributes in the table for what runs pay, beginning with <see cref="ShortestRun"/>.</summary>
    private static readonly string[] m_Runs = ["Three", "Four", "Five"];

    private readonly uint[][] m_Pays;
    private readonly uint[] m_Wheel;
    private readonly Dictionary<BetType, decimal> m_Dice = [];
    private readonly Dictionary<Trov_Award, uint> m_Screens = [];

    /// <param name="odds">The hall's odds for all games.</param>
    public NinePays(XElement odds)
    {
        var table = odds.Child("Trov");
        XElement[] symbols = [.. table.Elements("Symbol").OrderBy(static symbol => symbol.U8("ID"))];
        Weights = [.. symbols.Select(static symbol => symbol.U32("Weight"))];
        m_Pays = Array.ConvertAll(symbols, PaysOf);
        m_Wheel = [.. symbols.Select(static symbol => symbol.U32("Wheel"))];
        WheelThree = table.U32("WheelThree");
        WheelFour = table.U32("WheelFour");
        foreach (var bet in table.Elements("Dice"))
        {
            var pay = decimal.Parse(bet.Text("Pay"), CultureInfo.InvariantCulture);
            var type = Enum.Parse<BetType>(bet.Text("Bet"));
            m_Dice.Add(type, pay);
        }
        foreach (var screen in table.Elements("Screen"))
        {
            var award = Enum.Parse<Trov_Award>(screen.Text("Of"));
            m_Screens.Add(award, screen.U32("Pay"));
        }
    }

    /// <summary>Relative frequency of each symbol, beginning with <see cref="Trov_CardType.Trov"/>.</summary>
    public IReadOnlyList<uint> Weights { get; }

    /// <summary>
    /// Extra pay of the bonus wheel, in total bets, if only the first three or only the last three of the four cells in
    /// its middle show the symbol at which the light stopped.
    /// </summary>
    public uint WheelThree { get; }

    /// <summary>
    /// Extra pay of the bonus wheel, in total bets, if all four cells in its middle show the symbol at which the light
    /// stopped.
    /// </summary>
    public uint WheelFour { get; }

    /// <summary>
    /// Reads the payouts from the configuration file, for the client's windows; null if there is no such file.
    /// </summary>
    public static NinePays? Load()
    {
        var odds = SlotHelpWnd.ReadOdds();
        return odds is null ? null : new(odds);
    }

    /// <summary>
    /// What a run pays for each gold bet on its line. If the wilds that it begins with are worth more on their own,
    /// they count instead.
    /// </summary>
    public uint Of(NineRun run) => Math.Max(Of(run.Symbol, run.Length), Of(Trov, run.Wilds));

    /// <summary>
    /// What a line pays for each gold bet on it. The runs from both ends are paid, but five in a row only once.
    /// </summary>
    public uint Of(in NineLine line) =>
        line.IsFive ? Math.Max(Of(line.Left), Of(line.Right)) : Of(line.Left) + Of(line.Right);

    /// <summary>
    /// What a full screen of equal symbols, weapons or people pays, in total bets; 0 for any other award.
    /// </summary>
    public uint Of(Trov_Award screen) => m_Screens.GetValueOrDefault(screen);

    /// <summary>
    /// What the bonus wheel pays, in total bets, if one of the cells in its middle shows the symbol at which the light
    /// stopped. Two cells pay the same; three or four in a row pay extra.
    /// </summary>
    public uint WheelOne(Trov_CardType symbol) => m_Wheel[(int)symbol];

    /// <summary>
    /// What a stop of the bonus wheel pays, in total bets; 0 if none of the cells in its middle shows the symbol at
    /// which the light stopped.
    /// </summary>
    /// <param name="cells">The symbols of the four cells in the middle.</param>
    public uint WheelStop(Trov_CardType symbol, byte[] cells)
    {
        var hits = Array.ConvertAll(cells, cell => cell == (byte)symbol);
        if (!hits.Contains(true))
            return 0;
        var extra = hits switch
        {
            [true, true, true, true] => WheelFour,
            [true, true, true, _] or [_, true, true, true] => WheelThree,
            _ => 0u,
        };
        return WheelOne(symbol) + extra;
    }

    /// <summary>The factor by which a correct guess in the dice game multiplies the stake.</summary>
    public decimal Dice(BetType bet) => m_Dice[bet];

    /// <summary>
    /// Returns the award for a screen whose cells all show the same symbol, only weapons or only people; Varnok for any
    /// other screen. Wilds fit in everywhere.
    /// </summary>
    public static Trov_Award ScreenOf(Trov_CardType[] cells)
    {
        Trov_CardType[] kinds = [.. cells.Where(static cell => cell != Trov).Distinct()];
        // There is no kind left if all cells are wild.
        if (kinds.Length <= 1)
            return Trov_Award.Alike;
        if (Array.TrueForAll(kinds, static kind => kind is DaDao or Qiang or FuTou))
            return Trov_Award.Weapons;
        if (Array.TrueForAll(kinds, static kind => kind is HeroA or HeroB or HeroC))
            return Trov_Award.People;
        return Trov_Award.Varnok;
    }

    private static uint[] PaysOf(XElement symbol) => Array.ConvertAll(m_Runs, run => symbol.U32(run));

    private uint Of(Trov_CardType symbol, int length) =>
        length < ShortestRun ? 0 : m_Pays[(int)symbol][length - ShortestRun];
}
