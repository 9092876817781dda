using System.Text;

namespace Dorvane.Engine.Text;

/// <summary>Where a line may end: between Chinese characters, but not inside a Latin word nor before a closing sign.</summary>
public static class LineBreaks
{
    private const string Closing = ",.!?;:%)]}>~\u2026\u2014\u00b7\u2019\u201d，。、！？；：％）】》」』〉〕］｝～";
    private const string Opening = "([{<$¥\u2018\u201c￥（【《「『〈〔［｛";
    // A comma ends a clause in Chinese; in English it may as well stand in a list.
    private const string Pauses = ".!?;:\u2026，。！？；：";
    private const int FirstOfEast = 0x2e80, HardSpace = 0xa0;

    public static bool Between(Rune before, Rune after)
    {
        if (Rune.IsWhiteSpace(after) || IsOneOf(Closing, after) || IsOneOf(Opening, before))
            return false;
        return Rune.IsWhiteSpace(before) && before.Value != HardSpace || before.Value >= FirstOfEast || after.Value >= FirstOfEast;
    }

    /// <summary>Whether a clause ends before a character, and a line may, too.</summary>
    internal static bool IsPause(ReadOnlySpan<TextBlock.Spot> before, in TextBlock.Spot next)
    {
        if (!Between(before[^1].Rune, next.Rune))
            return false;
        var last = before.Length - 1;
        while (last > 0 && Rune.IsWhiteSpace(before[last].Rune))
            last--;
        return IsOneOf(Pauses, before[last].Rune);
    }

    /// <summary>A line of one Chinese character or one Latin word, whatever signs follow it.</summary>
    internal static bool IsAlone(ReadOnlySpan<TextBlock.Spot> line)
    {
        for (var i = 1; i < line.Length; i++)
            if (Between(line[i - 1].Rune, line[i].Rune))
                return false;
        return !line.IsEmpty;
    }

    private static bool IsOneOf(string signs, Rune rune) => rune.IsBmp && signs.Contains((char)rune.Value);
}
