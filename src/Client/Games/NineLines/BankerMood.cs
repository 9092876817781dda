namespace Dorvane.Client.Games.NineLines;

/// <summary>What the dice's banker is doing.</summary>
public enum BankerMood
{
    Shakes,

    /// <summary>For the player's bet, or for what he does with a win.</summary>
    Waits,

    /// <summary>The cup rises.</summary>
    Reveals,
    Wins,
    Loses,
}
