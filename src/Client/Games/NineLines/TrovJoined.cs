namespace Dorvane.Client.Games.NineLines;

/// <summary>The hall has let the player into the nine-line slot.</summary>
public sealed record TrovJoined;
