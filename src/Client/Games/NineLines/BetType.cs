namespace Dorvane.Client.Games.NineLines;

/// <summary>A bet on two dice, and what they came to.</summary>
public enum BetType : byte
{
    /// <summary>8 to 12.</summary>
    Big,

    /// <summary>2 to 6.</summary>
    Small,

    /// <summary>7.</summary>
    Middle,
}
