namespace Dorvane.Client.Net.Download;

/// <summary>A file to fetch; for a pack also what it must turn out to be.</summary>
public sealed class DownResData
{
    public ResType ResType = ResType.MAX;

    /// <summary>Its place in the server's tree. The download client shortens a full address to that.</summary>
    public string ResUrl = "";

    public uint ResCrc;
    public uint ResSize;
    public uint ResUnzipSize;
}
