namespace Dorvane.LocalHall;

/// <summary>
/// One record in the database, and the object that is made from it. All code works with that same object as long as the
/// hall is open.
/// </summary>
internal sealed class Row(uint owner, string kind, string text)
{
    public uint Owner => owner;

    public string Kind => kind;

    /// <summary>The record's JSON after the last transaction that changed it; empty if it is new.</summary>
    public string Text { get; set; } = text;

    /// <summary>The record as an object; null until it is first asked for.</summary>
    public object? Value { get; set; }

    /// <summary>True if <see cref="Text"/> couldn't be read as a whole, and has not been replaced yet.</summary>
    public bool IsBroken { get; set; }

    /// <summary>The record's state when the current transaction first asked for it; null if it hasn't.</summary>
    public string? Before { get; set; }
}
