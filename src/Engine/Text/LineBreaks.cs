using System.Text;

namespace Dorvane.Engine.Text;

/// <summary>
/// Decides where a line of text may end: between Chinese characters, but not inside a Latin word or before a closing
/// sign.
/// </summary>
public static class LineBreaks
{
    private const string Closing = ",.!?;:%)]}>~\u2026\u2014\u00b7\u2019\u201d，。、！？；：％）】》」』〉〕］｝～";
    private const string Opening = "([{<$¥\u2018\u201c￥（【《「『〈〔［｛";

    // Signs that end a clause. The English comma is missing, since it may also separate the items of a list.
    private const string Pauses = ".!?;:\u2026，。！？；：";
    private const int HardSpace = 0xa0;

    /// <summary>All characters from this one on count as Chinese.</summary>
    internal const int FirstOfEast = 0x2e80;

    public static bool AreAllowedBetween(Rune before, Rune after)
    {
        if (Rune.IsWhiteSpace(after) || IsOneOf(Closing, after) || IsOneOf(Opening, before))
            return false;
        var isAfterSpace = Rune.IsWhiteSpace(before) && before.Value != HardSpace;
        return isAfterSpace || before.Value >= FirstOfEast || after.Value >= FirstOfEast;
    }

    /// <summary>
    /// True if <paramref name="before"/> ends with the end of a clause, and the line may be broken there.
    /// </summary>
    internal static bool IsPause(ReadOnlySpan<TextBlock.Spot> before, in TextBlock.Spot next)
    {
        if (!AreAllowedBetween(before[^1].Rune, next.Rune))
            return false;
        var last = before.Length - 1;
        while (last > 0 && Rune.IsWhiteSpace(before[last].Rune))
            last--;
        return IsOneOf(Pauses, before[last].Rune);
    }

    /// <summary>
    /// True if a line consists of a single Chinese character or Latin word, with any punctuation after it.
    /// </summary>
    internal static bool IsAlone(ReadOnlySpan<TextBlock.Spot> line)
    {
        for (var i = 1; i < line.Length; i++)
            if (AreAllowedBetween(line[i - 1].Rune, line[i].Rune))
                return false;
        return !line.IsEmpty;
    }

    private static bool IsOneOf(string signs, Rune rune) => rune.IsBmp && signs.Contains((char)rune.Value);
}
