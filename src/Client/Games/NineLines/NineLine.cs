using static Dorvane.Client.Games.NineLines.Trov_CardType;

namespace Dorvane.Client.Games.NineLines;

/// <summary>
/// One of the slot's lines with its result. Runs win from both ends. Cells are numbered from the top left, row by row.
/// </summary>
/// <param name="Number">The line's number, counted from 0.</param>
/// <param name="Wilds">Largest number of wilds next to each other on the line. Three or more open the bonus
/// wheel.</param>
public readonly record struct NineLine(int Number, NineRun Left, NineRun Right, int Wilds)
{
    public const int Cells = 15;

    private const int FewestWilds = 3;

    private static readonly byte[][] m_Paths =
    [
        [5, 6, 7, 8, 9], [0, 1, 2, 3, 4], [10, 11, 12, 13, 14],
        [0, 6, 12, 8, 4], [10, 6, 2, 8, 14], [0, 1, 7, 3, 4],
        [10, 11, 7, 13, 14], [5, 11, 12, 13, 9], [5, 1, 2, 3, 9],
    ];

    public static int Count => m_Paths.Length;

    /// <summary>The line's five cells, from the left.</summary>
    public ReadOnlySpan<byte> Path => CellsOf(Number);

    public bool IsWin => Left.IsWin || Right.IsWin;

    public bool IsFive => Left.Length == SlotLines.Columns;

    /// <summary>Number of rounds on the bonus wheel that the line wins.</summary>
    public int WheelRounds => Math.Max(0, Wilds - FewestWilds + 1);

    /// <summary>The five cells of a line, from the left.</summary>
    public static ReadOnlySpan<byte> CellsOf(int number) => m_Paths[number];

    /// <summary>The cells of the winning runs, from the left.</summary>
    public byte[] Marked()
    {
        var endOfLeftRun = Left.IsWin ? Left.Length : 0;
        var rightLength = Right.IsWin ? Right.Length : 0;
        var startOfRightRun = SlotLines.Columns - rightLength;
        return [.. m_Paths[Number].Where((_, column) => column < endOfLeftRun || column >= startOfRightRun)];
    }

    /// <summary>Evaluates all lines of a grid, which is given row by row from the top.</summary>
    public static NineLine[] Read(Trov_CardType[] cells)
    {
        var lines = new NineLine[Count];
        for (var number = 0; number < lines.Length; number++)
        {
            var symbols = Array.ConvertAll(m_Paths[number], cell => cells[cell]);
            Trov_CardType[] fromRight = [.. symbols.Reverse()];
            lines[number] = new(number, RunOf(symbols), RunOf(fromRight), MostWilds(symbols));
        }
        return lines;
    }

    /// <summary>The run that a line begins with.</summary>
    private static NineRun RunOf(Trov_CardType[] line)
    {
        // If all symbols are wild, this is Trov, too: it is the default value.
        var symbol = line.FirstOrDefault(static cell => cell != Trov);
        var length = line.TakeWhile(cell => cell == Trov || cell == symbol).Count();
        var wilds = line.TakeWhile(static cell => cell == Trov).Count();
        return new(symbol, length, wilds);
    }

    /// <summary>Largest number of wilds next to each other.</summary>
    private static int MostWilds(Trov_CardType[] line)
    {
        var most = 0;
        var count = 0;
        foreach (var symbol in line)
        {
            count = symbol == Trov ? count + 1 : 0;
            most = Math.Max(most, count);
        }
        return most;
    }
}
