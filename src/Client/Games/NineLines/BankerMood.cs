namespace Dorvane.Client.Games.NineLines;

/// <summary>What the banker of the dice game is doing.</summary>
public enum BankerMood
{
    Shakes,

    /// <summary>Waits for the player to bet, or to collect or double a win.</summary>
    Waits,

    /// <summary>Leans forward while the cup is lifted.</summary>
    Reveals,
    Wins,
    Loses,
}
