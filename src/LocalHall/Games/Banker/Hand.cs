namespace Dorvane.LocalHall.Games.Banker;

/// <summary>Five cards of the card table. A card is a byte: four suits of each rank, from the ace up.</summary>
public static class Hand
{
    public const int Size = 5;

    /// <summary>What it is worth: its level in the high byte, its highest card in the low one. No two hands of a deck are equal.</summary>
    public static ushort Value(ReadOnlySpan<byte> cards) => (ushort)(Level(cards) << 8 | Highest(cards));

    /// <summary>Puts the three cards that make full tens in places 1 to 3, and the two that tell the points in 4 and 0: the window turns card 4 last.</summary>
    public static void Arrange(Span<byte> cards)
    {
        if (FindPair(cards) is not var (a, b))
            return;
        (cards[0], cards[a]) = (cards[a], cards[0]);
        (cards[4], cards[b]) = (cards[b], cards[4]);
    }

    private static int Level(ReadOnlySpan<byte> cards)
    {
        Span<int> ranks = stackalloc int[Size];
        for (var i = 0; i < Size; i++)
            ranks[i] = cards[i] / 4 + 1;
        ranks.Sort();
        var sum = 0;
        foreach (var rank in ranks)
            sum += Math.Min(rank, 10);

        if (ranks[4] < 5 && sum <= 10)
            return 14;
        if (ranks[0] == ranks[3] || ranks[1] == ranks[4])
            return 13;
        if (ranks[0] > 10)
            return 12;
        return FindPair(cards) is null ? 1 : sum % 10 == 0 ? 11 : sum % 10 + 1;
    }

    /// <summary>Two cards without which the others make full tens. The first is never the last card, nor the second the first.</summary>
    private static (int, int)? FindPair(ReadOnlySpan<byte> cards)
    {
        var sum = 0;
        foreach (var card in cards)
            sum += Points(card);
        for (var a = 0; a < Size; a++)
            for (var b = a + 1; b < Size; b++)
                if ((sum - Points(cards[a]) - Points(cards[b])) % 10 == 0)
                    return (a, b);
        return null;
    }

    private static int Points(byte card) => Math.Min(card / 4 + 1, 10);

    private static byte Highest(ReadOnlySpan<byte> cards)
    {
        byte highest = 0;
        foreach (var card in cards)
            highest = Math.Max(highest, card);
        return highest;
    }
}
