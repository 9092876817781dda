using Dorvane.Client.Config;

namespace Dorvane.Client.Tests.Config;

/// <summary>
/// Simulates the gem game: keys vanish, groups pay and vanish, and new gems fall in until there is no group left.
/// </summary>
internal sealed class GemRounds(tagQuibConfig table, tagQuibLevelConfig level, Random random)
{
    private const double KeyChance = 0.02;

    private readonly int[,] m_Board = new int[level.Row, level.Col];
    private readonly List<(int X, int Y)> m_Group = [];

    /// <summary>Average win for each gold that is bet.</summary>
    public double Return(int rounds)
    {
        var won = 0.0;
        for (var round = 0; round < rounds; round++)
        {
            Array.Clear(m_Board);
            do Refill();
            while (TakeGroups(ref won));
        }
        return won / rounds;
    }

    // Gems fall down into the empty cells (0), and new ones come from the top. A key vanishes at once, so another gem
    // follows in its place.
    private void Refill()
    {
        for (var x = 0; x < level.Row; x++)
        {
            var filled = 0;
            for (var y = 0; y < level.Col; y++)
                if (m_Board[x, y] != 0)
                    m_Board[x, filled++] = m_Board[x, y];
            while (filled < level.Col)
                if (random.NextDouble() >= KeyChance)
                    m_Board[x, filled++] = random.Next(1, 6);
        }
    }

    private bool TakeGroups(ref double won)
    {
        var taken = new List<(int X, int Y)>();
        var seen = new bool[level.Row, level.Col];
        for (var x = 0; x < level.Row; x++)
            for (var y = 0; y < level.Col; y++)
            {
                m_Group.Clear();
                Spread(x, y, m_Board[x, y], seen);
                if (m_Group.Count < level.MiniLine)
                    continue;
                var gem = (DiamondType)(m_Board[x, y] + 5 * (level.Level - 1));
                won += table.GetRewardRate((byte)level.Level, gem, Math.Min(m_Group.Count, level.MaxLineNum));
                taken.AddRange(m_Group);
            }
        foreach (var (x, y) in taken)
            m_Board[x, y] = 0;
        return taken.Count > 0;
    }

    private void Spread(int x, int y, int gem, bool[,] seen)
    {
        if (x < 0 || y < 0 || x >= level.Row || y >= level.Col || seen[x, y] || m_Board[x, y] != gem)
            return;
        seen[x, y] = true;
        m_Group.Add((x, y));
        Spread(x - 1, y, gem, seen);
        Spread(x + 1, y, gem, seen);
        Spread(x, y - 1, gem, seen);
        Spread(x, y + 1, gem, seen);
    }
}
