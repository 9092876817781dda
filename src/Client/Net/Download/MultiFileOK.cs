namespace Dorvane.Client.Net.Download;

/// <summary>A file that has arrived whole.</summary>
public sealed record MultiFileOK(DownResData Drd, byte[] Data);
