using System.Text;

namespace Dorvane.Engine.Text;

/// <summary>Where a line may end: between Chinese characters, but not inside a Latin word nor before a closing sign.</summary>
public static class LineBreaks
{
    private const string Closing = ",.!?;:%)]}>~\u2026\u2014\u00b7\u2019\u201d，。、！？；：％）】》」』〉〕］｝～";
    private const string Opening = "([{<$¥\u2018\u201c￥（【《「『〈〔［｛";
    private const int FirstOfEast = 0x2e80, HardSpace = 0xa0;

    public static bool Between(Rune before, Rune after)
    {
        if (Rune.IsWhiteSpace(after) || IsOneOf(Closing, after) || IsOneOf(Opening, before))
            return false;
        return Rune.IsWhiteSpace(before) && before.Value != HardSpace || before.Value >= FirstOfEast || after.Value >= FirstOfEast;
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
