namespace Dorvane.Client.Player;

// News about players that the hall sends to everybody.

/// <summary>A player with a VIP level has come online.</summary>
public sealed record VipHasCome(string NickName);

/// <summary>A player has won or lost a large amount.</summary>
/// <param name="Game">The ID of a fish room, or the number that stands for another game in the hall's
/// broadcasts.</param>
/// <param name="Score">The amount of gold, or of red packets in hundredths; negative for a loss.</param>
/// <param name="Kind">What was won, depending on the game: the kind of fish, the car or the kind of prize.</param>
public sealed record PlayerHasWon(string NickName, byte Game, string GameName, long Score, ushort Kind);
