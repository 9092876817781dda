using Dorvane.Client.Games.NineLines;

namespace Dorvane.LocalHall.Games.NineLines;

/// <summary>How a test changes the nine-line slot. May be set while somebody plays.</summary>
public sealed class NineSwitches(Hall hall) : Feature(hall)
{
    /// <summary>What the next spins bring, the top row first; null for chance.</summary>
    public Trov_CardType[]? Cells { get; set; }

    /// <summary>What the next dice come to; null for chance.</summary>
    public BetType? Throws { get; set; }

    /// <summary>Spins are refused.</summary>
    public bool RefusesAll { get; set; }

    /// <summary>Nothing is answered but the way in.</summary>
    public bool IsSilent { get; set; }
}
