namespace Dorvane.Client.Games.OceanSlot;

/// <summary>Wins count more or less than before.</summary>
public sealed record PloomMultipleChange;
