namespace Dorvane.Client.Games.OceanSlot;

/// <summary>The hall has let the player into the ocean slot.</summary>
public sealed record PloomJoined;
