using System.Text;
using Dorvane.Engine.Drawing;

namespace Dorvane.Engine.Text;

/// <summary>
/// Reads a text character by character and interprets its colour marks: [RRGGBB] or [RRGGBBAA] begins a colour, [-]
/// returns to the previous one. If isRaw is true, marks are read as ordinary text.
/// </summary>
public ref struct ColourMarks(ReadOnlySpan<char> text, Stack<Colour> colours, bool isRaw = false)
{
    private readonly ReadOnlySpan<char> m_Text = text;

    /// <summary>Index in the text after the last character that was read.</summary>
    public int At { get; private set; }

    /// <summary>Colour of the last character that was read; null if no mark sets one.</summary>
    public readonly Colour? Colour => colours.TryPeek(out var colour) ? colour : null;

    public bool Next(out Rune rune)
    {
        while (!isRaw && At < m_Text.Length && m_Text[At] == '[')
        {
            if (!TryApplyMark(m_Text[At..], out var length))
                break;
            At += length;
        }

        rune = default;
        if (At == m_Text.Length)
            return false;
        Rune.DecodeFromUtf16(m_Text[At..], out rune, out var used);
        At += used;
        return true;
    }

    /// <summary>Returns the text without its colour marks.</summary>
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

    /// <summary>Applies a colour mark at the start of a text. Returns false if the bracket there begins none.</summary>
    private readonly bool TryApplyMark(ReadOnlySpan<char> text, out int length)
    {
        length = text.IndexOf(']') + 1;
        if (length < "[-]".Length)
            return false;
        var inner = text[1..(length - 1)];
        // "[-]" ends the last colour.
        if (inner is "-")
            colours.TryPop(out _);
        else if (Drawing.Colour.TryParse(inner, out var colour))
            colours.Push(colour);
        else
            return false;
        return true;
    }
}
