using System.Text;
using Dorvane.Engine.Drawing;

namespace Dorvane.Engine.Text;

/// <summary>Walks over a text with marks: [RRGGBB] or [RRGGBBAA] begins a colour, [-] goes back to the one before.</summary>
public ref struct ColourMarks(ReadOnlySpan<char> text, Stack<Colour> colours, bool isRaw = false)
{
    private readonly ReadOnlySpan<char> m_Text = text;

    /// <summary>Where the next character begins.</summary>
    public int At { get; private set; }

    /// <summary>Null where no mark holds.</summary>
    public readonly Colour? Colour => colours.TryPeek(out var colour) ? colour : null;

    public bool Next(out Rune rune)
    {
        while (!isRaw && At < m_Text.Length && m_Text[At] == '[' && TryMark(m_Text[At..], out var length))
            At += length;

        rune = default;
        if (At == m_Text.Length)
            return false;
        Rune.DecodeFromUtf16(m_Text[At..], out rune, out var used);
        At += used;
        return true;
    }

    /// <summary>The text as it is read.</summary>
    public static string Strip(string text)
    {
        if (!text.Contains('['))
            return text;
        var marks = new ColourMarks(text, []);
        var plain = new StringBuilder(text.Length);
        while (marks.Next(out var rune))
            plain.Append(rune);
        return plain.ToString();
    }

    private readonly bool TryMark(ReadOnlySpan<char> text, out int length)
    {
        length = text.IndexOf(']') + 1;
        if (length < 3)
            return false;
        var inner = text[1..(length - 1)];
        if (inner is "-")
            colours.TryPop(out _);
        else if (Drawing.Colour.TryParse(inner, out var colour))
            colours.Push(colour);
        else
            return false;
        return true;
    }
}
