using Dorvane.Client.Games.NineLines;

namespace Dorvane.LocalHall.Games.NineLines;

/// <summary>Lets tests control the nine-line slot, also while somebody plays.</summary>
public sealed class NineSwitches(Hall hall) : Feature(hall)
{
    /// <summary>Symbols that the next spins show, the top row first; null for random ones.</summary>
    public Trov_CardType[]? Cells { get; set; }

    /// <summary>Result of the next throws of the dice; null for random ones.</summary>
    public BetType? Throws { get; set; }

    /// <summary>The hall refuses all spins.</summary>
    public bool RefusesAll { get; set; }

    /// <summary>The hall answers no request but the one to join.</summary>
    public bool IsSilent { get; set; }
}
