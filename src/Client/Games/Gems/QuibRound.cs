using Dorvane.Client.Config;
using Dorvane.Client.Resources;

namespace Dorvane.Client.Games.Gems;

/// <summary>
/// The rules of a round, without graphics. The hall plays a round to calculate what it pays; the client plays the same
/// round again to show it:
/// <code>
/// while (round.Find() is { Count: > 0 } found)
///     round.Take(found);   // after the client has shown what was found
/// </code>
/// </summary>
public sealed class QuibRound
{
    /// <summary>A win of at least this many times the stake gets the largest cheer.</summary>
    private const int MegaWin = 25;
    private const int ManyGroups = 3;

    private readonly tagQuibConfig m_Config;
    private readonly Func<int, DiamondType> m_Next;
    private readonly uint m_Bet;
    private readonly int m_Lines;

    // Gems of each column from the bottom up. The last one isn't on the board yet, but waits above it.
    private readonly List<DiamondType>[] m_Stacks;

    /// <param name="stage">The level, counted from 0.</param>
    /// <param name="next">Returns the next gem for a column.</param>
    /// <param name="bet">Gold per line.</param>
    public QuibRound(tagQuibConfig config, int stage, Func<int, DiamondType> next, uint bet, int lines)
    {
        m_Config = config;
        m_Next = next;
        m_Bet = bet;
        m_Lines = lines;
        Level = config.LevelMap[stage + 1];
        m_Stacks = new List<DiamondType>[Level.Row];
        for (var x = 0; x < m_Stacks.Length; x++)
            m_Stacks[x] = [];
        Fill();
    }

    /// <summary>
    /// Creates a round from the gems that the hall has sent. When a column runs out of them, empty cells follow.
    /// </summary>
    public QuibRound(tagQuibConfig config, int stage, DiamondType[][] stacks, uint bet, int lines)
        : this(config, stage, Feed(stacks), bet, lines) { }

    public tagQuibLevelConfig Level { get; }

    /// <summary>Number of keys collected so far.</summary>
    public int Keys { get; private set; }

    /// <summary>Gold won so far by all groups on all lines.</summary>
    public long Won { get; private set; }

    public int Groups { get; private set; }

    /// <summary>Gems in the largest group.</summary>
    public int Largest { get; private set; }

    /// <summary>The group that paid most; null if there was none yet.</summary>
    public LineDiamond? Best { get; private set; }

    public bool IsSuper => Largest >= Level.BigWinLineNum;

    /// <summary>
    /// True if a banner shows the winnings: after any win, and after <see cref="ManyGroups"/> groups or more, even if
    /// the gold for each of them is rounded down to 0. False for a super win, which has a banner of its own.
    /// </summary>
    public bool HasBanner => !IsSuper && (Won > 0 || Groups >= ManyGroups);

    /// <summary>Sound at the end of the round; null for none.</summary>
    public OrdianryMusic? Cheer
    {
        get
        {
            if (IsSuper)
                return null;
            if (Won > Stake)
                return Won >= MegaWin * Stake ? OrdianryMusic.megawin : OrdianryMusic.bigwin;
            return Groups >= ManyGroups ? OrdianryMusic.goodluck : null;
        }
    }

    private long Stake => (long)m_Bet * m_Lines;

    public DiamondType this[int x, int y] => m_Stacks[x][y];

    /// <summary>The gem that waits above a column.</summary>
    public DiamondType Ahead(int x) => m_Stacks[x][Level.Col];

    /// <summary>
    /// Returns what is cleared next: all keys together if there are any, otherwise the groups of gems. Empty when the
    /// round is over.
    /// </summary>
    public List<LineDiamond> Find()
    {
        // The gems that wait above the columns are left out.
        var board = new DiamondType[m_Stacks.Length][];
        for (var x = 0; x < board.Length; x++)
            board[x] = [.. m_Stacks[x].Take(Level.Col)];

        var keys = new List<DiamondPos>();
        for (var x = 0; x < board.Length; x++)
            for (var y = 0; y < board[x].Length; y++)
                if (board[x][y] == DiamondType.GoldKey)
                    keys.Add(new(x, y));
        if (keys.Count > 0)
            return [new(DiamondType.GoldKey, keys)];
        return QuibJudgeLine.BeginJudge(board, Level.MiniLine);
    }

    /// <summary>
    /// Gold that a group pays on each line, calculated in single precision and rounded down, both in the hall and in
    /// the client.
    /// </summary>
    public int WinOf(LineDiamond group)
    {
        var size = Math.Min(group.m_Positionlist.Count, Level.MaxLineNum);
        var rate = m_Config.GetRewardRate((byte)Level.Level, group.m_BoxType, size);
        return rate > 0 ? (int)(rate * m_Bet) : 0;
    }

    /// <summary>
    /// Counts the keys or winnings in <paramref name="found"/> and clears their cells. Gems above them fall down, and
    /// new ones follow from the top.
    /// </summary>
    public void Take(List<LineDiamond> found)
    {
        foreach (var group in found)
            if (group.m_BoxType == DiamondType.GoldKey)
                Keys += group.m_Positionlist.Count;
            else
                AddGroup(group);

        // From the top down, so that the cells below keep their index.
        var cells = found.SelectMany(static group => group.m_Positionlist).OrderByDescending(static cell => cell.y);
        foreach (var (x, y) in cells)
            m_Stacks[x].RemoveAt(y);
        Fill();
    }

    /// <summary>Plays the rest of the round at once, without showing it.</summary>
    public void Finish()
    {
        while (Find() is { Count: > 0 } found)
            Take(found);
    }

    private static Func<int, DiamondType> Feed(DiamondType[][] stacks)
    {
        var used = new int[stacks.Length];
        return NextOf;

        DiamondType NextOf(int x)
        {
            if (used[x] == stacks[x].Length)
                return DiamondType.FAKE_GEM;
            var gem = stacks[x][used[x]];
            used[x]++;
            return gem;
        }
    }

    /// <summary>Adds a group of gems to the round's results.</summary>
    private void AddGroup(LineDiamond group)
    {
        Won += (long)WinOf(group) * m_Lines;
        Groups++;
        Largest = Math.Max(Largest, group.m_Positionlist.Count);
        if (Best is null || WinOf(group) > WinOf(Best))
            Best = group;
    }

    private void Fill()
    {
        for (var x = 0; x < m_Stacks.Length; x++)
            while (m_Stacks[x].Count <= Level.Col)
                m_Stacks[x].Add(m_Next(x));
    }
}
