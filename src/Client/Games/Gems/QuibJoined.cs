namespace Dorvane.Client.Games.Gems;

/// <summary>The hall has let the player in.</summary>
public sealed record QuibJoined;
