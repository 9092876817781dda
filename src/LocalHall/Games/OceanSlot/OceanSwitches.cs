using Dorvane.Client.Games.OceanSlot;

namespace Dorvane.LocalHall.Games.OceanSlot;

/// <summary>Lets tests control the ocean slot, also while somebody plays.</summary>
public sealed class OceanSwitches(Hall hall) : Feature(hall)
{
    /// <summary>Symbols that the next spins show, the top row first; null for random ones.</summary>
    public OceanSymbol[]? Cells { get; set; }

    /// <summary>Whether the player guesses the next cards right; null for chance.</summary>
    public bool? Guesses { get; set; }

    /// <summary>The hall refuses all spins.</summary>
    public bool RefusesAll { get; set; }

    /// <summary>The hall answers no request but the one to join.</summary>
    public bool IsSilent { get; set; }
}
