namespace Dorvane.Client.Net.Download;

/// <summary>A completely downloaded file.</summary>
public sealed record MultiFileOK(DownResData Drd, byte[] Data);
