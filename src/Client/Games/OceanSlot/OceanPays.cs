using System.Globalization;
using System.Xml.Linq;
using Dorvane.Client.Config;

namespace Dorvane.Client.Games.OceanSlot;

/// <summary>What the slot pays and how often, by the table that the hall plays by and the help shows.</summary>
public sealed class OceanPays
{
    private static readonly string[] m_Runs = ["Two", "Three", "Four", "Five"];

    private readonly Dictionary<OceanSymbol, uint[]> m_Pays;
    private readonly uint[] m_Weights;
    private readonly (int Scatters, int Spins)[] m_FreeSpins;
    private readonly Dictionary<string, (int Pay, int Chance)> m_DoubleUps;

    /// <param name="odds">All of the hall's.</param>
    public OceanPays(XElement odds)
    {
        var table = odds.Child("Ploom");
        m_Pays = table.Elements("Symbol").ToDictionary(static symbol => (OceanSymbol)symbol.U8("ID"), static symbol => m_Runs.Select(run => symbol.U32(run)).ToArray());
        m_Weights = [.. table.Elements("Symbol").OrderBy(static symbol => symbol.U8("ID")).Select(static symbol => symbol.U32("Weight"))];
        m_FreeSpins = [.. table.Elements("FreeSpins").Select(static spins => (spins.I32("Scatters"), spins.I32("Sum"))).OrderDescending()];
        ShellRows = [.. table.Elements("ShellRow").Select(static row => row.Text("Cells").Split(' ').Select(static cell => byte.Parse(cell, CultureInfo.InvariantCulture)).ToArray())];
        m_DoubleUps = table.Elements("DoubleUp").ToDictionary(static bet => bet.Text("Bet"), static bet => (bet.I32("Pay"), bet.I32("Chance")));
        (PoolShare, LeastPool) = (table.U32("PoolShare"), table.U32("LeastPool"));
    }

    /// <summary>How often each symbol comes, from the first on.</summary>
    public IReadOnlyList<uint> Weights => m_Weights;

    /// <summary>What lies in the shells, in the order in which their rows are played. 0 ends the game.</summary>
    public IReadOnlyList<byte[]> ShellRows { get; }

    /// <summary>Of 1000 gold bet, what the jackpot grows by.</summary>
    public uint PoolShare { get; }

    /// <summary>To this much the house fills the jackpot up again.</summary>
    public uint LeastPool { get; }

    /// <summary>Pay and chance of 1000 for the card's colour.</summary>
    public (int Pay, int Chance) Colour => m_DoubleUps["Color"];

    /// <summary>The same for its suit.</summary>
    public (int Pay, int Chance) Suit => m_DoubleUps["Flower"];

    /// <summary>For each gold that is bet on a line.</summary>
    public uint Of(OceanSymbol symbol, int length) => length < 2 ? 0 : m_Pays[symbol][length - 2];

    /// <summary>The run, or the wilds that it begins with, whichever is worth more.</summary>
    public uint Of(in OceanLine line) => line.IsWin ? Math.Max(Of(line.Symbol, line.Length), Of(OceanSymbol.WILD, line.Wilds)) : 0;

    public int FreeSpins(int scatters) => m_FreeSpins.FirstOrDefault(spins => spins.Scatters <= scatters).Spins;
}
