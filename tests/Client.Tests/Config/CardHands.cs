using Dorvane.Client.Config;

namespace Dorvane.Client.Tests.Config;

/// <summary>The hands of the ten-point card table.</summary>
internal static class CardHands
{
    /// <summary>How likely each result is: its level in the high byte, its highest card in the low one.</summary>
    public static Dictionary<ushort, double> Chances()
    {
        var hands = new int[ushort.MaxValue];
        var all = 0;
        for (var a = 0; a < 52; a++)
            for (var b = a + 1; b < 52; b++)
                for (var c = b + 1; c < 52; c++)
                    for (var d = c + 1; d < 52; d++)
                        for (var e = d + 1; e < 52; e++, all++)
                            // Cards are ordered by rank, so these are too.
                            hands[Level(a / 4 + 1, b / 4 + 1, c / 4 + 1, d / 4 + 1, e / 4 + 1) << 8 | e / 4 + 1]++;
        return Enumerable.Range(0, hands.Length).Where(hand => hands[hand] != 0).ToDictionary(static hand => (ushort)hand, hand => hands[hand] / (double)all);
    }

    private static int Level(int a, int b, int c, int d, int e)
    {
        if (e < 5 && a + b + c + d + e <= 10)
            return 14;
        if (a == d || b == e)
            return 13;
        if (a > 10)
            return 12;

        Span<int> points = [Math.Min(a, 10), Math.Min(b, 10), Math.Min(c, 10), Math.Min(d, 10), Math.Min(e, 10)];
        var sum = points[0] + points[1] + points[2] + points[3] + points[4];
        for (var i = 0; i < 5; i++)
            for (var j = i + 1; j < 5; j++)
                if ((sum - points[i] - points[j]) % 10 == 0)
                    return sum % 10 == 0 ? 11 : sum % 10 + 1;
        return 1;
    }
}
