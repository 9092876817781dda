namespace Dorvane.Client.Config;

/// <summary>A <see cref="ReductionData"/> with all values in tenths.</summary>
public readonly record struct ReductionDataByte(byte Speed, byte Duration1, byte Duration2, byte Duration3);
