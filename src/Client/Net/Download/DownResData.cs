namespace Dorvane.Client.Net.Download;

/// <summary>A file to download. For a pack, also its expected checksum and sizes.</summary>
public sealed class DownResData
{
    public ResType ResType = ResType.MAX;

    /// <summary>
    /// Path on the download server. May be a full address at first: <see cref="FTPClient"/> shortens it to the path.
    /// </summary>
    public string ResUrl = "";

    public uint ResCrc;
    public uint ResSize;
    public uint ResUnzipSize;
}
