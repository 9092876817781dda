namespace Dorvane.Client.Games.OceanSlot;

/// <summary>The hall has sent the current multiplier for what the lines win.</summary>
public sealed record PloomMultipleChange;
