namespace Dorvane.Client.Games.Banker;

/// <summary>The hall has no place for the player at a table, be it that he comes or that he comes back.</summary>
public sealed record BankerRefusal(RoleBanker Table);
