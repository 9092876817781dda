namespace Dorvane.Client.Games.Banker;

/// <summary>The hall has granted or refused the player's request to be the banker or to stop being it, or one about his position in the queue.</summary>
public sealed record BankerAnswer(RoleBanker Table);
