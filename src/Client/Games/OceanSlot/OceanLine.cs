using static Dorvane.Client.Games.OceanSlot.OceanSymbol;

namespace Dorvane.Client.Games.OceanSlot;

/// <summary>One of the slot's lines as it came up. Cells count from the top left, row after row.</summary>
/// <param name="Number">Counts from 0.</param>
/// <param name="Symbol">What the run from the left is made of; WILD where it is wild all along.</param>
/// <param name="Length">The run's.</param>
/// <param name="Wilds">With which the run begins. They are a run of their own, and it may be worth more.</param>
/// <param name="IsShells">Three bonuses anywhere on it open a game of shells, run or not.</param>
public readonly record struct OceanLine(int Number, OceanSymbol Symbol, int Length, int Wilds, bool IsShells)
{
    public const int Columns = 5, Rows = 3, Cells = Columns * Rows;

    /// <summary>From this symbol on, two in a row win.</summary>
    private const OceanSymbol FirstOfTwo = wugui;

    private static readonly byte[][] m_Ways =
    [
        [5, 6, 7, 8, 9], [0, 1, 2, 3, 4], [10, 11, 12, 13, 14], [0, 6, 12, 8, 4], [10, 6, 2, 8, 14],
        [5, 1, 2, 3, 9], [5, 11, 12, 13, 9], [0, 1, 7, 13, 14], [10, 11, 7, 3, 4], [5, 11, 7, 3, 9],
        [5, 1, 7, 13, 9], [0, 6, 7, 8, 4], [10, 6, 7, 8, 14], [0, 6, 2, 8, 4], [10, 6, 12, 8, 14],
    ];

    public static int Count => m_Ways.Length;

    /// <summary>All five cells, from the left.</summary>
    public ReadOnlySpan<byte> Way => m_Ways[Number];

    /// <summary>The cells that win.</summary>
    public ReadOnlySpan<byte> Run => IsWin ? Way[..Length] : [];

    public bool IsWin => Length >= 3 && Symbol <= WILD || Length == 2 && Symbol is >= FirstOfTwo and <= jingyu;

    public bool IsFive => Length == Columns;

    public bool IsJackpot => IsFive && Symbol == jingyu;

    /// <summary>All lines of a grid whose top row comes first.</summary>
    public static OceanLine[] Read(OceanSymbol[] cells) => [.. Enumerable.Range(0, Count).Select(number => Read(cells, number))];

    /// <summary>Servers send the bottom row first. The same way leads back.</summary>
    public static T[] TurnOver<T>(T[] grid) => [.. grid.Chunk(Columns).Reverse().SelectMany(static row => row)];

    private static OceanLine Read(OceanSymbol[] cells, int number)
    {
        var (symbol, length, wilds, bonuses) = (WILD, 0, 0, 0);
        var isRunning = true;
        foreach (var place in m_Ways[number])
        {
            var cell = cells[place];
            bonuses += cell == BONUS ? 1 : 0;
            if (!isRunning)
                continue;
            // Wilds stand for whatever follows them, but never for what only opens games.
            if (symbol == WILD && (cell < WILD || cell == SCATTER && length == 0))
                symbol = cell;
            isRunning = cell == symbol || cell == WILD && symbol != SCATTER;
            length += isRunning ? 1 : 0;
            wilds += isRunning && symbol == WILD ? 1 : 0;
        }
        return new(number, symbol, length, wilds, bonuses >= 3);
    }
}
