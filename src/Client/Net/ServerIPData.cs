namespace Dorvane.Client.Net;

public sealed class ServerIPData
{
    /// <summary>
    /// Network of the players whom the server is meant for: 0 and 1 are internet providers, 2 is all networks.
    /// </summary>
    public byte ISP;

    public string IP = "";
    public ushort Port;

    /// <summary>
    /// For log-on servers: false from the moment the client chooses this one until the player has logged on, so that a
    /// failed one isn't chosen again at once.
    /// </summary>
    public bool Connected = true;
}
