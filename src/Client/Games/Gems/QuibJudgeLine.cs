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
                var isGem = kind > DiamondType.GoldKey;
                if (!isGem)
                    continue;
                var cells = FindGroup(board, new(x, y), seen);
                if (cells.Count < need)
                    continue;
                var sorted = cells.OrderBy(static cell => cell.x).ThenBy(static cell => cell.y);
                groups.Add(new(kind, [.. sorted]));
            }
        return [.. groups.OrderBy(static group => group.m_BoxType)];
    }

    /// <summary>
    /// Returns a cell and all cells connected with it that contain the same kind of gem. Empty if the cell is in
    /// <paramref name="seen"/>, since its group was found before.
    /// </summary>
    /// <param name="seen">The cells of all groups found so far. Those of this group are added.</param>
    private static List<DiamondPos> FindGroup(DiamondType[][] board, DiamondPos start, HashSet<DiamondPos> seen)
    {
        var kind = board[start.x][start.y];
        var cells = new List<DiamondPos>();
        Visit(start);
        return cells;

        // Adds this cell, and then its neighbours in the same way.
        void Visit(DiamondPos cell)
        {
            var (x, y) = cell;
            var isOnBoard = x >= 0 && x < board.Length && y >= 0 && y < board[x].Length;
            if (!isOnBoard || board[x][y] != kind)
                return;
            if (!seen.Add(cell))
                return;
            cells.Add(cell);
            Visit(new(x, y - 1));
            Visit(new(x, y + 1));
            Visit(new(x - 1, y));
            Visit(new(x + 1, y));
        }
    }
}
