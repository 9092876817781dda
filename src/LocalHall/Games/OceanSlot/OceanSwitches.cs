using Dorvane.Client.Games.OceanSlot;

namespace Dorvane.LocalHall.Games.OceanSlot;

/// <summary>How a test changes the ocean slot. May be set while somebody plays.</summary>
public sealed class OceanSwitches(Hall hall) : Feature(hall)
{
    /// <summary>What the next spins bring, the top row first; null for chance.</summary>
    public OceanSymbol[]? Cells { get; set; }

    /// <summary>Whether the next cards are guessed; null for chance.</summary>
    public bool? Guesses { get; set; }

    /// <summary>Spins are refused.</summary>
    public bool RefusesAll { get; set; }

    /// <summary>Nothing is answered but the way in.</summary>
    public bool IsSilent { get; set; }
}
