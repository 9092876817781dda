namespace Dorvane.Client.Games.Runner;

/// <summary>The hall has let the player in.</summary>
public sealed record SkellanJoined;
