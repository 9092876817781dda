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
        ForEachLine(
            (line, chance) =>
            {
                int[] back = [.. line.Reverse()];
                var left = Pay(line);
                var right = Pay(back);
                paid += chance * (Run(line).Length < line.Length ? left + right : Math.Max(left, right));
                games +=
                    chance
                    * Math.Max(
                        0,
                        Enumerable.Range(0, 5).Max(start => line.Skip(start).TakeWhile(cell => cell == m_Wild).Count())
                            - 2
                    );
            }
        );
        return paid
            + games * lineCount * WheelGame([.. wheel.Select(static place => (int)place.CardID)])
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
        ForEachLine(
            (line, chance) =>
            {
                paid += chance * Pay(line, scatter, bonus);
                if (Run(line, scatter, bonus) == (whale, line.Length))
                    paid += chance * Number(m_Odds, "LeastPool") / highestBet;
                if (line.Count(static symbol => symbol == bonus) >= 3)
                    shells += chance;
            }
        );

        var freeSpins = Enumerable
            .Range(3, cells - 2)
            .Sum(count =>
                Choose(cells, count)
                * Math.Pow(m_Chances[scatter], count)
                * Math.Pow(1 - m_Chances[scatter], cells - count)
                * m_Odds
                    .Elements("FreeSpins")
                    .Where(spins => Number(spins, "Scatters") <= count)
                    .Max(static spins => Number(spins, "Sum"))
            );
        return (paid + shells * ShellGame()) / (1 - freeSpins) + Number(m_Odds, "PoolShare") / 1000.0;
    }

    /// <summary>Average win from screens on which all fifteen cells belong to one group of symbols.</summary>
    private double Screen(string of, params int[] symbols) =>
        Math.Pow(symbols.Sum(symbol => m_Chances[symbol]), 15)
        * Number(m_Odds.Elements("Screen").Single(screen => (string)screen.Attribute("Of")! == of), "Pay");

    /// <summary>
    /// Average win of the bonus wheel, in total bets. The game goes on until the light stops on the exit.
    /// </summary>
    private double WheelGame(List<int> places)
    {
        const int exit = 9;
        const double hit = 1 / 8.0;
        var extra =
            2 * Math.Pow(hit, 3) * (1 - hit) * Number(m_Odds, "WheelThree")
            + Math.Pow(hit, 4) * Number(m_Odds, "WheelFour");
        var pays = m_Odds
            .Elements("Symbol")
            .ToDictionary(static symbol => Number(symbol, "ID"), static symbol => Number(symbol, "Wheel"));
        return places.Where(static card => card != exit).Sum(card => pays[card] * (1 - Math.Pow(1 - hit, 4)) + extra)
            / places.Count(static card => card == exit);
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

    private static double Choose(int all, int some) =>
        Enumerable.Range(1, some).Aggregate(1.0, (ways, pick) => ways * (all - some + pick) / pick);
}
