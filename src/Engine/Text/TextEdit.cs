using System.Globalization;

namespace Dorvane.Engine.Text;

/// <summary>
/// An editable line of text with a caret. The text between <see cref="Caret"/> and <see cref="Anchor"/> is selected.
/// Neither can be inside a character that consists of several chars.
/// </summary>
public sealed class TextEdit
{
    public string Text { get; private set; } = "";

    public int Caret { get; private set; }

    /// <summary>Where the selection began; equal to <see cref="Caret"/> if nothing is selected.</summary>
    public int Anchor { get; private set; }

    /// <summary>Maximum length in UTF-16 chars, as the servers count it; 0 for no limit.</summary>
    public int Limit { get; set; }

    /// <summary>
    /// Returns whether the text may contain a character; null to allow all. Control characters are never allowed.
    /// </summary>
    public Predicate<char>? Allows { get; set; }

    public int SelectionStart => Math.Min(Caret, Anchor);

    public int SelectionEnd => Math.Max(Caret, Anchor);

    public string Selection => Text[SelectionStart..SelectionEnd];

    public void Set(string text)
    {
        Text = "";
        Caret = 0;
        Anchor = 0;
        Insert(text);
    }

    /// <summary>
    /// Replaces the selection with a text, or inserts it at the caret. Characters that aren't allowed are left out, and
    /// what exceeds the limit is cut off.
    /// </summary>
    public void Insert(string text)
    {
        text = string.Concat(text.Where(IsAllowed));
        var keptLength = Text.Length - Selection.Length;
        var room = Limit > 0 ? Math.Max(0, Limit - keptLength) : int.MaxValue;
        if (text.Length > room)
            text = text[..CharacterStart(text, room)];
        Replace(text);

        bool IsAllowed(char sign) => !char.IsControl(sign) && (Allows is null || Allows(sign));
    }

    /// <summary>
    /// Deletes the selection, or if there is none, the character before the caret (-1) or after it (1).
    /// </summary>
    public void Delete(int side)
    {
        if (Caret == Anchor)
            Caret = CaretBeside(side);
        Replace("");
    }

    /// <summary>
    /// Moves the caret by one character to the left (-1) or right (1). If text is selected and
    /// <paramref name="selects"/> is false, moves it to that end of the selection instead.
    /// </summary>
    public void Step(int side, bool selects)
    {
        if (selects || Caret == Anchor)
            MoveTo(CaretBeside(side), selects);
        else
            MoveTo(side < 0 ? SelectionStart : SelectionEnd, selects);
    }

    public void MoveTo(int index, bool selects)
    {
        Caret = CharacterStart(Text, Math.Clamp(index, 0, Text.Length));
        if (!selects)
            Anchor = Caret;
    }

    public void SelectAll()
    {
        Anchor = 0;
        Caret = Text.Length;
    }

    private void Replace(string text)
    {
        var start = SelectionStart;
        Text = string.Concat(Text.AsSpan(0, start), text, Text.AsSpan(SelectionEnd));
        Caret = start + text.Length;
        Anchor = Caret;
    }

    /// <summary>Index of the caret position before the present one (-1) or after it (1).</summary>
    private int CaretBeside(int side)
    {
        if (side > 0)
            return Caret + StringInfo.GetNextTextElementLength(Text, Caret);
        return Caret > 0 ? CharacterStart(Text, Caret - 1) : 0;
    }

    /// <summary>Index at which the character that contains <paramref name="index"/> starts.</summary>
    private static int CharacterStart(string text, int index)
    {
        var start = 0;
        while (start < index)
        {
            var next = start + StringInfo.GetNextTextElementLength(text, start);
            if (next > index)
                break;
            start = next;
        }
        return start;
    }
}
