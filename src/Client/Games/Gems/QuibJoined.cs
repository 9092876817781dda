namespace Dorvane.Client.Games.Gems;

/// <summary>The hall has let the player into the gem game.</summary>
public sealed record QuibJoined;
