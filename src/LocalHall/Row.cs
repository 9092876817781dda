namespace Dorvane.LocalHall;

/// <summary>One record of the book, and the object that everybody works with. The object stays the same as long as the hall is open.</summary>
internal sealed class Row(uint owner, string kind, string text)
{
    public uint Owner => owner;

    public string Kind => kind;

    /// <summary>What the book says.</summary>
    public string Text { get; set; } = text;

    /// <summary>Null until somebody asks for it.</summary>
    public object? Value { get; set; }

    /// <summary>The text could not be understood, and nothing stands in its place yet.</summary>
    public bool IsUnread { get; set; }

    /// <summary>How it was when this turn first asked for it; null while nobody does.</summary>
    public string? Before { get; set; }
}
