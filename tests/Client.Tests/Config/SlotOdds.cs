using System.Xml.Linq;
using Dorvane.Client.Config;

namespace Dorvane.Client.Tests.Config;

/// <summary>
/// Calculates how much a slot pays back on average for each gold that is bet, from all possible lines of five cells.
/// </summary>
internal sealed class SlotOdds
{
    private static readonly string[] m_Runs = ["One", "Two", "Three", "Four", "Five"];

    private readonly XElement m_Odds;
    private readonly int m_Wild;
    private readonly Dictionary<int, double> m_Chances;
    private readonly Dictionary<int, double[]> m_Pays;

    public SlotOdds(XElement odds, int wild)
    {
        m_Odds = odds;
        m_Wild = wild;
        var symbols = odds.Elements("Symbol").ToDictionary(static symbol => Number(symbol, "ID"));
        var weights = (double)symbols.Values.Sum(static symbol => Number(symbol, "Weight"));
        m_Chances = symbols.ToDictionary(
            static symbol => symbol.Key,
            symbol => Number(symbol.Value, "Weight") / weights
        );
        m_Pays = symbols.ToDictionary(
            static symbol => symbol.Key,
            static symbol => m_Runs.Select(run => (double?)symbol.Value.Attribute(run) ?? 0).ToArray()
        );
    }

    /// <summary>
    /// Return of the nine-line slot: runs from both ends pay, and three or more wilds side by side open the bonus
    /// wheel.
    /// </summary>
    public double NineLines(IEnumerable<Trov_BonusGamex> wheel)
    {
        const int lineCount = 9;
        var paid = 0.0;
        var games = 0.0;
        ForEachLine((line, chance) =>
        {
            int[] back = [.. line.Reverse()];
            var left = Pay(line);
            var right = Pay(back);
            // A run over the whole line is the same from both ends, and pays only once.
            var isWholeLine = Run(line).Length == line.Length;
            paid += chance * (isWholeLine ? Math.Max(left, right) : left + right);

            // Three wilds side by side bring one wheel game, four bring two, and five bring three.
            var wilds = Enumerable
                .Range(0, line.Length)
                .Max(start => line.Skip(start).TakeWhile(cell => cell == m_Wild).Count());
            games += chance * Math.Max(0, wilds - 2);
        });
        int[] places = [.. wheel.Select(static place => (int)place.CardID)];
        return paid
            + games * lineCount * WheelGame(places)
            + Screen("Weapons", 0, 6, 7, 8)
            + Screen("People", 0, 3, 4, 5);
    }

    /// <summary>
    /// Return of the ocean slot: runs from the left pay, at least three bonus symbols on a line open the shell game,
    /// and scatters give free spins. The jackpot consists of a part of all bets, and of what the house adds to refill
    /// it: at most its minimum. The highest bet wins all of it, a lower one a proportional part.
    /// </summary>
    public double Ocean(uint highestBet)
    {
        const int whale = 9,
            scatter = 11,
            bonus = 12,
            cells = 15;
        var paid = 0.0;
        var shells = 0.0;
        ForEachLine((line, chance) =>
        {
            paid += chance * Pay(line, scatter, bonus);
            if (Run(line, scatter, bonus) == (whale, line.Length))
                paid += chance * Number(m_Odds, "LeastPool") / highestBet;
            if (line.Count(static symbol => symbol == bonus) >= 3)
                shells += chance;
        });

        // The average number of free spins that a spin brings. These can bring more of them, hence the division below.
        var freeSpins = 0.0;
        for (var count = 3; count <= cells; count++)
        {
            var scatters = Math.Pow(m_Chances[scatter], count);
            var others = Math.Pow(1 - m_Chances[scatter], cells - count);
            freeSpins += Choose(cells, count) * scatters * others * FreeSpins(count);
        }
        return (paid + shells * ShellGame()) / (1 - freeSpins) + Number(m_Odds, "PoolShare") / 1000.0;
    }

    /// <summary>The number of free spins for so many scatters on the screen.</summary>
    private int FreeSpins(int scatters) =>
        m_Odds
            .Elements("FreeSpins")
            .Where(spins => Number(spins, "Scatters") <= scatters)
            .Max(static spins => Number(spins, "Sum"));

    /// <summary>Average win from screens on which all fifteen cells belong to one group of symbols.</summary>
    private double Screen(string group, params int[] symbols)
    {
        var chance = Math.Pow(symbols.Sum(symbol => m_Chances[symbol]), 15);
        var screen = m_Odds.Elements("Screen").Single(screen => (string)screen.Attribute("Of")! == group);
        return chance * Number(screen, "Pay");
    }

    /// <summary>
    /// Average win of the bonus wheel, in total bets. The game goes on until the light stops on the exit.
    /// </summary>
    /// <param name="places">The symbols around the wheel, at which the light can stop.</param>
    private double WheelGame(int[] places)
    {
        const int exit = 9;
        // How likely it is, for each of the four cells in the middle, that it shows the symbol at which the light stops.
        const double hit = 1 / 8.0;
        var oneOrMore = 1 - Math.Pow(1 - hit, 4);
        var threeInARow = 2 * Math.Pow(hit, 3) * (1 - hit);
        var four = Math.Pow(hit, 4);
        var extra = threeInARow * Number(m_Odds, "WheelThree") + four * Number(m_Odds, "WheelFour");

        var pays = m_Odds
            .Elements("Symbol")
            .ToDictionary(static symbol => Number(symbol, "ID"), static symbol => Number(symbol, "Wheel"));
        var symbols = places.Where(static symbol => symbol != exit).ToArray();
        var exits = places.Length - symbols.Length;
        // On average, the light stops at each symbol 1 / exits times before it stops on an exit.
        return symbols.Sum(symbol => pays[symbol] * oneOrMore + extra) / exits;
    }

    /// <summary>Average win of the shell game, in bets on one line.</summary>
    private double ShellGame()
    {
        var paid = 0.0;
        var reached = 1.0;
        foreach (var row in m_Odds.Elements("ShellRow"))
        {
            var cells = ((string)row.Attribute("Cells")!).Split(' ').Select(int.Parse).ToList();
            paid += reached * cells.Average();
            reached *= cells.Count(static cell => cell != 0) / (double)cells.Count;
        }
        return paid;
    }

    /// <summary>
    /// The run of equal symbols that begins with the line's first cell. Wilds count as any symbol. The
    /// <paramref name="openers"/> only open games: they end a run.
    /// </summary>
    private (int Symbol, int Length) Run(int[] line, params int[] openers)
    {
        var first = line.FirstOrDefault(cell => cell != m_Wild, m_Wild);
        var symbol = openers.Contains(first) ? m_Wild : first;
        return (symbol, line.TakeWhile(cell => cell == m_Wild || cell == symbol).Count());
    }

    /// <summary>
    /// What a line pays. Wilds at its beginning are also a run of their own; the better of the two counts.
    /// </summary>
    private double Pay(int[] line, params int[] openers) =>
        Math.Max(Pay(Run(line, openers)), Pay((m_Wild, line.TakeWhile(cell => cell == m_Wild).Count())));

    private double Pay((int Symbol, int Length) run) => run.Length == 0 ? 0 : m_Pays[run.Symbol][run.Length - 1];

    /// <summary>Calls <paramref name="look"/> with each possible line and its chance.</summary>
    private void ForEachLine(Action<int[], double> look)
    {
        var line = new int[5];
        Draw(0, 1);

        void Draw(int cell, double chance)
        {
            if (cell == line.Length)
                look(line, chance);
            else
                foreach (var (symbol, weight) in m_Chances)
                {
                    line[cell] = symbol;
                    Draw(cell + 1, chance * weight);
                }
        }
    }

    private static int Number(XElement element, string name) => (int)element.Attribute(name)!;

    /// <summary>In how many ways <paramref name="some"/> of <paramref name="all"/> cells can be chosen.</summary>
    private static double Choose(int all, int some) =>
        Enumerable.Range(1, some).Aggregate(1.0, (ways, pick) => ways * (all - some + pick) / pick);
}
