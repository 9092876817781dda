namespace Dorvane.Client.Games.OceanSlot;

/// <summary>The hall has let the player in.</summary>
public sealed record PloomJoined;
