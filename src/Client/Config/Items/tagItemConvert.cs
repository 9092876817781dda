namespace Dorvane.Client.Config;

/// <summary>What one item is worth.</summary>
public sealed record tagItemConvert(uint ItemID, uint Globel, uint Medal, uint Currey);
