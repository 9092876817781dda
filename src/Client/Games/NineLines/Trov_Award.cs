namespace Dorvane.Client.Games.NineLines;

/// <summary>
/// Kind of a great win. FiveInARow means one line with five in a row; the numbers after it mean two to nine such lines.
/// </summary>
public enum Trov_Award : byte
{
    /// <summary>The bonus wheel.</summary>
    Varnok,

    /// <summary>All cells show the same symbol.</summary>
    Alike,

    /// <summary>All cells show weapons.</summary>
    Weapons,

    /// <summary>All cells show people.</summary>
    People,

    FiveInARow,

    /// <summary>The first number that isn't an award.</summary>
    End = 13,
}
