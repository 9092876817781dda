using Dorvane.Client.Config;

namespace Dorvane.Client.Games.Gems;

/// <summary>Finds groups of equal gems. Gems are connected horizontally and vertically, not diagonally.</summary>
public static class QuibJudgeLine
{
    /// <summary>
    /// Returns the groups sorted by kind, then by their first cell. Keys and empty cells don't form groups.
    /// </summary>
    /// <param name="board">The columns from the left, each from the bottom up.</param>
    /// <param name="need">Smallest number of gems in a group.</param>
    public static List<LineDiamond> BeginJudge(DiamondType[][] board, int need)
    {
        var seen = new HashSet<DiamondPos>();
        var groups = new List<LineDiamond>();
        for (var x = 0; x < board.Length; x++)
            for (var y = 0; y < board[x].Length; y++)
            {
                var kind = board[x][y];
                var cells = new List<DiamondPos>();
                if (kind > DiamondType.GoldKey)
                    Spread(board, new(x, y), kind, seen, cells);
                if (cells.Count < need)
                    continue;
                var sorted = cells.OrderBy(static cell => cell.x).ThenBy(static cell => cell.y);
                groups.Add(new(kind, [.. sorted]));
            }
        return [.. groups.OrderBy(static group => group.m_BoxType)];
    }

    /// <summary>
    /// Adds a cell and all cells connected with it to <paramref name="cells"/>, if they contain this kind of gem and
    /// haven't been seen yet.
    /// </summary>
    private static void Spread(
        DiamondType[][] board,
        DiamondPos cell,
        DiamondType kind,
        HashSet<DiamondPos> seen,
        List<DiamondPos> cells
    )
    {
        var (x, y) = cell;
        var isOnBoard = x >= 0 && x < board.Length && y >= 0 && y < board[x].Length;
        if (!isOnBoard || board[x][y] != kind)
            return;
        if (!seen.Add(cell))
            return;
        cells.Add(cell);
        Spread(board, new(x, y - 1), kind, seen, cells);
        Spread(board, new(x, y + 1), kind, seen, cells);
        Spread(board, new(x - 1, y), kind, seen, cells);
        Spread(board, new(x + 1, y), kind, seen, cells);
    }
}
