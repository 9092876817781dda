namespace Dorvane.Client.Games.Banker;

/// <summary>The hall has refused to let the player join a table, or return to it.</summary>
public sealed record BankerRefusal(RoleBanker Table);
