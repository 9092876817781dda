namespace Dorvane.LocalHall.Games.Banker;

/// <summary>
/// The rules for a hand of five cards at the card table. A card is a byte: card / 4 is its rank, from 0 for the ace,
/// and card % 4 its suit.
/// </summary>
public static class Hand
{
    public const int Size = 5;

    /// <summary>
    /// The value by which hands are compared: the hand's level, from 1 to 14, in the high byte, and its highest card in
    /// the low one. No two hands from one deck are equal.
    /// </summary>
    public static ushort Value(ReadOnlySpan<byte> cards) => (ushort)((Level(cards) << 8) | Highest(cards));

    /// <summary>
    /// Moves the three cards whose points add up to a multiple of ten to positions 1 to 3. The other two, the scoring
    /// pair, go to 0 and 4: the client turns card 4 over last. A hand without three such cards stays as it is.
    /// </summary>
    public static void Arrange(Span<byte> cards)
    {
        if (FindScoringPair(cards) is not var (first, second))
            return;
        (cards[0], cards[first]) = (cards[first], cards[0]);
        (cards[4], cards[second]) = (cards[second], cards[4]);
    }

    /// <summary>The hand's level, from 1 to 14, the best.</summary>
    private static int Level(ReadOnlySpan<byte> cards)
    {
        Span<int> ranks = stackalloc int[Size]; // in ascending order, from 1 for the ace
        for (var i = 0; i < Size; i++)
            ranks[i] = (cards[i] / 4) + 1;
        ranks.Sort();
        var sum = 0;
        foreach (var card in cards)
            sum += Points(card);

        var isFiveSmall = ranks[4] < 5 && sum <= 10;
        if (isFiveSmall)
            return 14;
        var isFourOfAKind = ranks[0] == ranks[3] || ranks[1] == ranks[4];
        if (isFourOfAKind)
            return 13;
        var isAllFaces = ranks[0] > 10;
        if (isAllFaces)
            return 12;
        var hasPoints = FindScoringPair(cards) is not null;
        if (!hasPoints)
            return 1;

        // What counts is the last digit of the scoring pair's sum. The sum of all five cards has the same one, since the
        // other three add up to a multiple of ten.
        var points = sum % 10;
        // No points stand for ten, the best. Levels 2 to 11 are for one to ten points.
        return points == 0 ? 11 : points + 1;
    }

    /// <summary>
    /// The positions, in ascending order, of two cards without which the points of the others add up to a multiple of
    /// ten; null if there are none. Their ranks may differ.
    /// </summary>
    private static (int, int)? FindScoringPair(ReadOnlySpan<byte> cards)
    {
        var sum = 0;
        foreach (var card in cards)
            sum += Points(card);
        for (var first = 0; first < Size; first++)
            for (var second = first + 1; second < Size; second++)
            {
                var sumOfOthers = sum - Points(cards[first]) - Points(cards[second]);
                if (sumOfOthers % 10 == 0)
                    return (first, second);
            }
        return null;
    }

    private static int Points(byte card) => Math.Min((card / 4) + 1, 10);

    private static byte Highest(ReadOnlySpan<byte> cards)
    {
        byte highest = 0;
        foreach (var card in cards)
            highest = Math.Max(highest, card);
        return highest;
    }
}
