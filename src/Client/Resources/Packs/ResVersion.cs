namespace Dorvane.Client.Resources.Packs;

/// <summary>Identifies a version of a pack: the CRC-32 of its compressed download, and its unpacked size.</summary>
public readonly record struct ResVersion(uint ResCrc, uint ResSize);
