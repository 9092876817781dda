namespace Dorvane.Client.Games.Banker;

/// <summary>
/// The hall has granted or refused the player's request to join or leave the queue, to be the first in it, or to stop
/// being the banker.
/// </summary>
public sealed record BankerAnswer(RoleBanker Table);
