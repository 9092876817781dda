using static Dorvane.Client.Games.OceanSlot.OceanSymbol;

namespace Dorvane.Client.Games.OceanSlot;

/// <summary>
/// One of the slot's lines with its result. Runs win from the left. Cells are numbered from the top left, row by row.
/// </summary>
/// <param name="Number">The line's number, counted from 0.</param>
/// <param name="Symbol">Symbol of the run from the left; WILD if all of its cells are wild.</param>
/// <param name="Length">Number of cells in the run.</param>
/// <param name="Wilds">Number of wilds at the beginning of the run. They are also a run of their own, which may be
/// worth more.</param>
/// <param name="IsShells">True if the line opens a game of shells: it has three or more BONUS symbols, no matter in
/// which cells.</param>
public readonly record struct OceanLine(int Number, OceanSymbol Symbol, int Length, int Wilds, bool IsShells)
{
    public const int Columns = 5;
    public const int Rows = 3;
    public const int Cells = Columns * Rows;

    /// <summary>From this symbol up to the whale, two in a row already win.</summary>
    private const OceanSymbol FirstOfTwo = wugui;

    private static readonly byte[][] m_Paths =
    [
        [5, 6, 7, 8, 9], [0, 1, 2, 3, 4], [10, 11, 12, 13, 14], [0, 6, 12, 8, 4], [10, 6, 2, 8, 14],
        [5, 1, 2, 3, 9], [5, 11, 12, 13, 9], [0, 1, 7, 13, 14], [10, 11, 7, 3, 4], [5, 11, 7, 3, 9],
        [5, 1, 7, 13, 9], [0, 6, 7, 8, 4], [10, 6, 7, 8, 14], [0, 6, 2, 8, 4], [10, 6, 12, 8, 14],
    ];

    public static int Count => m_Paths.Length;

    /// <summary>The line's five cells, from the left.</summary>
    public ReadOnlySpan<byte> Path => CellsOf(Number);

    /// <summary>The cells of the winning run, from the left; empty if the line doesn't win.</summary>
    public ReadOnlySpan<byte> Run => IsWin ? Path[..Length] : [];

    public bool IsWin
    {
        get
        {
            var winsWithTwo = Symbol is >= FirstOfTwo and <= jingyu;
            var shortestRun = winsWithTwo ? 2 : 3;
            return Symbol <= WILD && Length >= shortestRun;
        }
    }

    public bool IsFive => Length == Columns;

    public bool IsJackpot => IsFive && Symbol == jingyu;

    /// <summary>The five cells of a line, from the left.</summary>
    public static ReadOnlySpan<byte> CellsOf(int number) => m_Paths[number];

    /// <summary>Evaluates all lines of a grid, which is given row by row from the top.</summary>
    public static OceanLine[] Read(OceanSymbol[] cells) =>
        [.. Enumerable.Range(0, Count).Select(number => Read(cells, number))];

    /// <summary>Reverses the order of the rows: servers send the bottom row first. Works in both directions.</summary>
    public static T[] TurnOver<T>(T[] grid)
    {
        var rows = grid.Chunk(Columns).Reverse();
        return [.. rows.SelectMany(static row => row)];
    }

    private static OceanLine Read(OceanSymbol[] cells, int number)
    {
        var path = m_Paths[number];
        var bonuses = 0;
        foreach (var cell in path)
            if (cells[cell] == BONUS)
                bonuses++;

        var wilds = 0;
        while (wilds < Columns && cells[path[wilds]] == WILD)
            wilds++;

        var symbol = WILD;
        if (wilds < Columns)
        {
            var next = cells[path[wilds]];
            symbol = SymbolOfRun(wilds, next);
        }

        var length = wilds;
        while (length < Columns && IsInRun(cells[path[length]], symbol))
            length++;
        return new(number, symbol, length, wilds, IsShells: bonuses >= 3);
    }

    /// <summary>Returns what a run consists of.</summary>
    /// <param name="wilds">Number of wilds at the beginning of the line.</param>
    /// <param name="next">The first symbol after them.</param>
    private static OceanSymbol SymbolOfRun(int wilds, OceanSymbol next)
    {
        // Wilds count as any creature, so they belong to its run.
        var isCreature = next < WILD;
        if (isCreature)
            return next;
        // Wilds don't count as SCATTER: a run of it has none.
        if (next == SCATTER && wilds == 0)
            return SCATTER;
        // The run ends before this symbol, and consists only of its wilds, if there are any.
        return WILD;
    }

    private static bool IsInRun(OceanSymbol next, OceanSymbol symbol) =>
        next == symbol || (next == WILD && symbol != SCATTER);
}
