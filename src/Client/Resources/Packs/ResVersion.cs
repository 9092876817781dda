namespace Dorvane.Client.Resources.Packs;

/// <summary>Identifies an installed pack: the CRC-32 of its compressed download, and its unpacked size.</summary>
public readonly record struct ResVersion(uint ResCrc, uint ResSize);
