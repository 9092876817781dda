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
                var cells = new List<DiamondPos>();
                if (board[x][y] > DiamondType.GoldKey)
                    Spread(board, new(x, y), board[x][y], seen, cells);
                if (cells.Count >= need)
                    groups.Add(new(board[x][y], [.. cells.OrderBy(static cell => cell.x).ThenBy(static cell => cell.y)]));
            }
        return [.. groups.OrderBy(static group => group.m_BoxType)];
    }

    private static void Spread(
        DiamondType[][] board,
        DiamondPos at,
        DiamondType kind,
        HashSet<DiamondPos> seen,
        List<DiamondPos> cells
    )
    {
        if (
            at.x < 0
            || at.x >= board.Length
            || at.y < 0
            || at.y >= board[at.x].Length
            || board[at.x][at.y] != kind
            || !seen.Add(at)
        )
            return;
        cells.Add(at);
        Spread(board, at with { y = at.y - 1 }, kind, seen, cells);
        Spread(board, at with { y = at.y + 1 }, kind, seen, cells);
        Spread(board, at with { x = at.x - 1 }, kind, seen, cells);
        Spread(board, at with { x = at.x + 1 }, kind, seen, cells);
    }
}
