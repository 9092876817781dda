using System.Globalization;

namespace Dorvane.Engine.Text;

/// <summary>A line of text with a caret and a selection between it and its anchor. Neither ever stands inside a character.</summary>
public sealed class TextEdit
{
    public string Text { get; private set; } = "";

    public int Caret { get; private set; }

    /// <summary>Where the selection began; at the caret there is none.</summary>
    public int Anchor { get; private set; }

    /// <summary>In characters as the servers count them; 0 for no limit.</summary>
    public int Limit { get; set; }

    /// <summary>Which characters may be typed; null for all.</summary>
    public Predicate<char>? Allows { get; set; }

    public int SelectionStart => Math.Min(Caret, Anchor);

    public int SelectionEnd => Math.Max(Caret, Anchor);

    public string Selection => Text[SelectionStart..SelectionEnd];

    public void Set(string text)
    {
        (Text, Caret, Anchor) = ("", 0, 0);
        Insert(text);
    }

    /// <summary>Takes as much as is allowed and fits, in place of the selection.</summary>
    public void Insert(string text)
    {
        text = string.Concat(text.Where(sign => !char.IsControl(sign) && Allows?.Invoke(sign) != false));
        var room = Limit > 0 ? Math.Max(0, Limit - (Text.Length - Selection.Length)) : int.MaxValue;
        if (text.Length > room)
            text = text[..StartOf(text, room)];
        Replace(text);
    }

    /// <summary>Deletes the selection, else the character before the caret (-1) or after it (1).</summary>
    public void Delete(int side)
    {
        if (Caret == Anchor)
            Caret = Beside(side);
        Replace("");
    }

    /// <summary>To the next character on a side; out of a selection to its end on that side.</summary>
    public void Step(int side, bool selects) =>
        MoveTo(selects || Caret == Anchor ? Beside(side) : side < 0 ? SelectionStart : SelectionEnd, selects);

    public void MoveTo(int place, bool selects)
    {
        Caret = StartOf(Text, Math.Clamp(place, 0, Text.Length));
        if (!selects)
            Anchor = Caret;
    }

    public void SelectAll() => (Anchor, Caret) = (0, Text.Length);

    private void Replace(string text)
    {
        var start = SelectionStart;
        Text = string.Concat(Text.AsSpan(0, start), text, Text.AsSpan(SelectionEnd));
        Caret = Anchor = start + text.Length;
    }

    private int Beside(int side) => side > 0
        ? Caret + StringInfo.GetNextTextElementLength(Text, Caret)
        : Caret > 0 ? StartOf(Text, Caret - 1) : 0;

    /// <summary>The start of the character that a place lies in.</summary>
    private static int StartOf(string text, int place)
    {
        var start = 0;
        while (start < place && start + StringInfo.GetNextTextElementLength(text, start) is var next && next <= place)
            start = next;
        return start;
    }
}
