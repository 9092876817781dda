using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Games.Gems;

/// <summary>
/// Packs and unpacks all gems that a round may need, as the hall sends them: six columns, each from the bottom up. They
/// are stored row by row, with five gems of 3 bits each in a 16-bit word.
/// </summary>
public static class QuibStacks
{
    /// <summary>Number of columns.</summary>
    public const int Count = 6;

    /// <summary>Number of gems in a column.</summary>
    public const int High = 49;
    public const int Stages = 3;

    /// <summary>Number of slots that the bonus ball can fall into.</summary>
    public const int Targets = 5;

    /// <summary>Number of words in a packet. The last one stays empty.</summary>
    public const int Words = 60;

    /// <summary>Number of gem kinds in a level. Each level has kinds of its own.</summary>
    public const int Kinds = 5;

    private const int TotalCells = Count * High;

    /// <summary>Number of gems in a word.</summary>
    private const int CellsInWord = 5;
    private const int Bits = 3;
    private const int BitMask = (1 << Bits) - 1;

    /// <summary>Code of an empty cell.</summary>
    private const int Empty = 7;

    /// <summary>One of the kinds of gem that a level has.</summary>
    /// <param name="level">The level, counted from 1.</param>
    /// <param name="gem">Number of the kind in its level, counted from 0.</param>
    public static DiamondType KindOf(int level, int gem) => (DiamondType)(Kinds * (level - 1) + gem + 1);

    public static DiamondType[][] UnZip(CL_QuibGameInfo packet)
    {
        var stacks = new DiamondType[Count][];
        for (var column = 0; column < Count; column++)
            stacks[column] = new DiamondType[High];
        // Cells for which the packet has no data stay 0, which is a gold key.
        var mostWords = Math.Min(Words, packet.pData.Length);
        var words = Math.Clamp(packet.nDataSize, 0, mostWords);
        var cells = Math.Min(words * CellsInWord, TotalCells);
        for (var cell = 0; cell < cells; cell++)
        {
            // The cells are numbered row by row.
            var (row, column) = Math.DivRem(cell, Count);
            var word = packet.pData[cell / CellsInWord];
            var code = (word >> ShiftOf(cell)) & BitMask;
            stacks[column][row] = GemOf(code, packet.cStage);
        }
        return stacks;
    }

    public static void Zip(DiamondType[][] stacks, CL_QuibGameInfo packet)
    {
        // The command always has room for this many words. Only some are used.
        packet.pData = new ushort[Words];
        // Number of words that contain gems, rounded up.
        packet.nDataSize = (TotalCells + CellsInWord - 1) / CellsInWord;
        for (var cell = 0; cell < TotalCells; cell++)
        {
            // The cells are numbered row by row.
            var (row, column) = Math.DivRem(cell, Count);
            var code = CodeOf(stacks[column][row], packet.cStage);
            packet.pData[cell / CellsInWord] |= (ushort)(code << ShiftOf(cell));
        }
    }

    /// <summary>Number of bits to the right of a cell in its word.</summary>
    private static int ShiftOf(int cell) => cell % CellsInWord * Bits;

    private static DiamondType GemOf(int code, int stage) =>
        code switch
        {
            0 => DiamondType.GoldKey,
            // 1 to 5 are the stage's five kinds of gem, and 7 is an empty cell. 6 isn't used: it would be the first
            // kind of the next stage, so it counts as empty, too.
            > Kinds => DiamondType.FAKE_GEM,
            _ => KindOf(level: stage + 1, gem: code - 1),
        };

    private static int CodeOf(DiamondType gem, int stage) =>
        gem switch
        {
            DiamondType.GoldKey => 0,
            < DiamondType.GoldKey => Empty,
            _ => (int)gem - Kinds * stage,
        };
}
