using System.Globalization;
using System.Xml.Linq;
using Dorvane.Client.Config;

namespace Dorvane.Client.Games.OceanSlot;

/// <summary>
/// What the slot pays, and how often each symbol comes. The hall plays by this table, and the help pages show it.
/// </summary>
public sealed class OceanPays
{
    private const int ShortestRun = 2;

    /// <summary>Attributes in the table for what runs pay, beginning with <see cref="ShortestRun"/>.</summary>
    private static readonly string[] m_Runs = ["Two", "Three", "Four", "Five"];

    private readonly Dictionary<OceanSymbol, uint[]> m_Pays;
    private readonly uint[] m_Weights;
    private readonly (int Scatters, int Spins)[] m_FreeSpins;
    private readonly Dictionary<string, (int Pay, int Chance)> m_DoubleUps = [];

    /// <param name="odds">The hall's odds for all games.</param>
    public OceanPays(XElement odds)
    {
        var table = odds.Child("Ploom");
        XElement[] symbols = [.. table.Elements("Symbol").OrderBy(static symbol => symbol.U8("ID"))];
        m_Pays = symbols.ToDictionary(static symbol => (OceanSymbol)symbol.U8("ID"), PaysOf);
        m_Weights = Array.ConvertAll(symbols, static symbol => symbol.U32("Weight"));

        // The most scatters come first, so that FreeSpins finds the highest number of spins.
        var freeSpins = table.Elements("FreeSpins").Select(static row => (row.I32("Scatters"), row.I32("Sum")));
        m_FreeSpins = [.. freeSpins.OrderDescending()];
        ShellRows = [.. table.Elements("ShellRow").Select(ShellsOf)];
        foreach (var bet in table.Elements("DoubleUp"))
            m_DoubleUps.Add(bet.Text("Bet"), (bet.I32("Pay"), bet.I32("Chance")));
        PoolShare = table.U32("PoolShare");
        LeastPool = table.U32("LeastPool");
    }

    /// <summary>Relative frequency of each symbol, beginning with <see cref="OceanSymbol.haixing"/>.</summary>
    public IReadOnlyList<uint> Weights => m_Weights;

    /// <summary>
    /// Contents of the shells, row by row in the order of play. Each number is what a shell pays for each gold bet on a
    /// line; 0 is a crab, which ends the game.
    /// </summary>
    public IReadOnlyList<byte[]> ShellRows { get; }

    /// <summary>Gold that is added to the jackpot for every 1000 gold bet.</summary>
    public uint PoolShare { get; }

    /// <summary>Smallest jackpot, in gold. If less is left, the hall fills it up to this amount.</summary>
    public uint LeastPool { get; }

    /// <summary>
    /// Double-up on the card's colour: the factor that a correct guess multiplies the stake by, and the chance to win,
    /// in thousandths.
    /// </summary>
    public (int Pay, int Chance) Colour => m_DoubleUps["Color"];

    /// <summary>
    /// Double-up on the card's suit: the factor that a correct guess multiplies the stake by, and the chance to win, in
    /// thousandths.
    /// </summary>
    public (int Pay, int Chance) Suit => m_DoubleUps["Flower"];

    /// <summary>What a run of equal symbols pays for each gold bet on its line.</summary>
    public uint Of(OceanSymbol symbol, int length) =>
        length < ShortestRun ? 0 : m_Pays[symbol][length - ShortestRun];

    /// <summary>
    /// What a line pays for each gold bet on it. If the wilds that its run begins with are worth more on their own,
    /// they count instead.
    /// </summary>
    public uint Of(in OceanLine line) =>
        line.IsWin ? Math.Max(Of(line.Symbol, line.Length), Of(OceanSymbol.WILD, line.Wilds)) : 0;

    public int FreeSpins(int scatters) => m_FreeSpins.FirstOrDefault(spins => spins.Scatters <= scatters).Spins;

    private static uint[] PaysOf(XElement symbol) => Array.ConvertAll(m_Runs, run => symbol.U32(run));

    private static byte[] ShellsOf(XElement row)
    {
        var cells = row.Text("Cells").Split(' ');
        return Array.ConvertAll(cells, static cell => byte.Parse(cell, CultureInfo.InvariantCulture));
    }
}
