namespace Dorvane.Client.Player;

// What the hall tells everybody of others.

/// <summary>A player of rank has come.</summary>
public sealed record VipHasCome(string NickName);

/// <summary>Somebody has won much, or lost it.</summary>
/// <param name="Game">A fish room, or the number by which broadcasts know another game.</param>
/// <param name="Kind">The fish, the car, or the prize.</param>
public sealed record PlayerHasWon(string NickName, byte Game, string GameName, long Score, ushort Kind);
