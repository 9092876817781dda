using Dorvane.Client.Config;
using Dorvane.Client.Resources;

namespace Dorvane.Client.Games.Gems;

/// <summary>
/// A round without pictures. The hall plays it to know what it pays, the window plays it again to show it:
/// <code>
/// while (round.Find() is { Count: > 0 } found)
///     round.Take(found);   // after it has been shown
/// </code>
/// </summary>
public sealed class QuibRound
{
    private const int Mega = 25, Many = 3;

    private readonly tagQuibConfig m_Config;
    private readonly Func<int, DiamondType> m_Next;
    private readonly uint m_Bet;
    private readonly int m_Lines;

    // What can be seen of each stack, and on top the gem that waits above it.
    private readonly List<DiamondType>[] m_Stacks;

    /// <param name="stage">Counts from 0.</param>
    /// <param name="next">The next gem of a stack.</param>
    /// <param name="bet">Gold a line.</param>
    public QuibRound(tagQuibConfig config, int stage, Func<int, DiamondType> next, uint bet, int lines)
    {
        (m_Config, m_Next, m_Bet, m_Lines) = (config, next, bet, lines);
        Level = config.LevelMap[stage + 1];
        m_Stacks = [.. Enumerable.Range(0, Level.Row).Select(static _ => new List<DiamondType>())];
        Fill();
    }

    /// <summary>The round that a packet brings. A stack that runs out goes on with empty gems.</summary>
    public QuibRound(tagQuibConfig config, int stage, DiamondType[][] stacks, uint bet, int lines) : this(config, stage, Feed(stacks), bet, lines)
    {
    }

    public tagQuibLevelConfig Level { get; }

    /// <summary>Keys that have left the board.</summary>
    public int Keys { get; private set; }

    /// <summary>Of all groups and lines.</summary>
    public long Won { get; private set; }

    public int Groups { get; private set; }

    /// <summary>Gems in the largest group.</summary>
    public int Largest { get; private set; }

    /// <summary>The group that paid most.</summary>
    public LineDiamond? Best { get; private set; }

    public bool IsSuper => Largest >= Level.BigWinLineNum;

    /// <summary>The win is shown large, even where many small groups of a small bet come to nothing.</summary>
    public bool HasBanner => !IsSuper && (Won > 0 || Groups >= Many);

    /// <summary>How the round's end sounds, if it does.</summary>
    public OrdianryMusic? Cheer => IsSuper ? null
        : Won > Stake ? Won >= Mega * Stake ? OrdianryMusic.megawin : OrdianryMusic.bigwin
        : Groups >= Many ? OrdianryMusic.goodluck : null;

    private long Stake => (long)m_Bet * m_Lines;

    public DiamondType this[int x, int y] => m_Stacks[x][y];

    /// <summary>The gem that waits above a stack.</summary>
    public DiamondType Ahead(int x) => m_Stacks[x][Level.Col];

    /// <summary>What goes next: all keys together, or else the groups. Nothing when the round is over.</summary>
    public List<LineDiamond> Find()
    {
        DiamondType[][] board = [.. m_Stacks.Select(stack => stack[..Level.Col].ToArray())];
        DiamondPos[] keys = [.. board.SelectMany(static (stack, x) => stack.Index().Where(static cell => cell.Item == DiamondType.GoldKey).Select(cell => new DiamondPos(x, cell.Index)))];
        return keys.Length > 0 ? [new(DiamondType.GoldKey, keys)] : QuibJudgeLine.BeginJudge(board, Level.MiniLine);
    }

    /// <summary>What a group pays on each line: whole gold of a product in single precision, for the hall and for the window.</summary>
    public int WinOf(LineDiamond group)
    {
        var rate = m_Config.GetRewardRate((byte)Level.Level, group.m_BoxType, Math.Min(group.m_Positionlist.Count, Level.MaxLineNum));
        return rate > 0 ? (int)(rate * m_Bet) : 0;
    }

    /// <summary>Pays what was found and takes it off the board. What lies above falls down, and new gems come from the top.</summary>
    public void Take(List<LineDiamond> found)
    {
        foreach (var group in found)
            if (group.m_BoxType == DiamondType.GoldKey)
            {
                Keys += group.m_Positionlist.Count;
            }
            else
            {
                Won += (long)WinOf(group) * m_Lines;
                Groups++;
                Largest = Math.Max(Largest, group.m_Positionlist.Count);
                if (Best is null || WinOf(group) > WinOf(Best))
                    Best = group;
            }
        foreach (var (x, y) in found.SelectMany(static group => group.m_Positionlist).OrderByDescending(static cell => cell.y))
            m_Stacks[x].RemoveAt(y);
        Fill();
    }

    /// <summary>For whoever needn't see it.</summary>
    public void Finish()
    {
        while (Find() is { Count: > 0 } found)
            Take(found);
    }

    private static Func<int, DiamondType> Feed(DiamondType[][] stacks)
    {
        var used = new int[stacks.Length];
        return x => used[x] < stacks[x].Length ? stacks[x][used[x]++] : DiamondType.FAKE_GEM;
    }

    private void Fill()
    {
        for (var x = 0; x < m_Stacks.Length; x++)
            while (m_Stacks[x].Count <= Level.Col)
                m_Stacks[x].Add(m_Next(x));
    }
}
