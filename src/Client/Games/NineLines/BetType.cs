namespace Dorvane.Client.Games.NineLines;

/// <summary>The sum of two dice, as the player bets on it and as it is thrown.</summary>
public enum BetType : byte
{
    /// <summary>A sum of 8 to 12.</summary>
    Big,

    /// <summary>A sum of 2 to 6.</summary>
    Small,

    /// <summary>A sum of 7.</summary>
    Middle,
}
