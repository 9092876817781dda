namespace Dorvane.Client.Games.Runner;

/// <summary>The hall has let the player into Penguin Run.</summary>
public sealed record SkellanJoined;
