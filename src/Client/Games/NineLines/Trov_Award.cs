namespace Dorvane.Client.Games.NineLines;

/// <summary>What a great win was won with. From FiveInARow on the number of such lines is counted up, to all nine.</summary>
public enum Trov_Award : byte
{
    /// <summary>The bonus wheel.</summary>
    Varnok,

    /// <summary>The whole window is one symbol.</summary>
    Alike,

    /// <summary>It holds nothing but weapons.</summary>
    Weapons,

    /// <summary>Nothing but people.</summary>
    People,

    FiveInARow,

    /// <summary>No award has this number or a greater one.</summary>
    End = 13,
}
