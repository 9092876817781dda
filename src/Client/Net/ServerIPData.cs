namespace Dorvane.Client.Net;

/// <summary>The address of a server.</summary>
public sealed class ServerIPData
{
    /// <summary>The network that it serves: 0 and 1 are providers, 2 is all.</summary>
    public byte ISP;

    public string IP = "";
    public ushort Port;

    /// <summary>A log-on server that has not been tried in vain.</summary>
    public bool Connected = true;
}
