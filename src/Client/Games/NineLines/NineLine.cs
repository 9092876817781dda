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

    private static readonly byte[][] m_Ways =
    [
        [5, 6, 7, 8, 9], [0, 1, 2, 3, 4], [10, 11, 12, 13, 14],
        [0, 6, 12, 8, 4], [10, 6, 2, 8, 14], [0, 1, 7, 3, 4],
        [10, 11, 7, 13, 14], [5, 11, 12, 13, 9], [5, 1, 2, 3, 9],
    ];

    public static int Count => m_Ways.Length;

    /// <summary>The line's five cells, from the left.</summary>
    public ReadOnlySpan<byte> Way => m_Ways[Number];

    public bool IsWin => Left.IsWin || Right.IsWin;

    public bool IsFive => Left.Length == SlotLines.Columns;

    /// <summary>Number of rounds on the bonus wheel that the line wins.</summary>
    public int WheelRounds => Math.Max(0, Wilds - FewestWilds + 1);

    /// <summary>The cells of the winning runs, from the left.</summary>
    public byte[] Marked()
    {
        var left = Left.IsWin ? Left.Length : 0;
        var right = SlotLines.Columns - (Right.IsWin ? Right.Length : 0);
        return [.. m_Ways[Number].Where((_, place) => place < left || place >= right)];
    }

    /// <summary>Evaluates all lines of a grid, which is given row by row from the top.</summary>
    public static NineLine[] Read(Trov_CardType[] cells) =>
        [
            .. m_Ways.Select(
                (way, number) =>
                {
                    var line = Array.ConvertAll(way, cell => cells[cell]);
                    var wilds = Enumerable
                        .Range(0, line.Length)
                        .Max(start => line.Skip(start).TakeWhile(static cell => cell == Trov).Count());
                    return new NineLine(number, Run(line), Run([.. line.Reverse()]), wilds);
                }
            ),
        ];

    private static NineRun Run(Trov_CardType[] line)
    {
        var symbol = line.FirstOrDefault(static cell => cell != Trov);
        return new(
            symbol,
            line.TakeWhile(cell => cell == Trov || cell == symbol).Count(),
            line.TakeWhile(static cell => cell == Trov).Count()
        );
    }
}
