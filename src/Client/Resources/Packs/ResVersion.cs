namespace Dorvane.Client.Resources.Packs;

/// <summary>Which pack is present: the CRC-32 of the packed download that it came from, and its own size.</summary>
public readonly record struct ResVersion(uint ResCrc, uint ResSize);
