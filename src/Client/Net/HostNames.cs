using System.Net;
using System.Net.Sockets;
using Dorvane.Client.App;

namespace Dorvane.Client.Net;

/// <summary>Where a server's name leads. The web site may put a prefix before every name or send them all through a security service.</summary>
public sealed class HostNames : Singleton<HostNames>
{
    public const int Tcp = 6;
    public const int Udp = 17;

    public delegate bool SecurityServer(string host, ushort port, int protocol, out string newHost, out ushort newPort);

    public string BestDomainPrefix { get; set; } = "";

    public bool EnableTaijidun { get; set; } = true;

    /// <summary>The web site has told the two above, or will not.</summary>
    public bool EnumBestProxyCompleted { get; set; }

    /// <summary>The platform's security service; false when it knows no other way.</summary>
    public SecurityServer? GetSecurityServerIP { get; set; }

    /// <summary>An IPv4 address. Throws a SocketException when the name has none.</summary>
    public string GetHostAddresses(string host, ref ushort port, int protocol)
    {
        LogMgr.Log($"original:{host}:{port}");
        if (EnableTaijidun && !host.Contains("resftp") && GetSecurityServerIP is { } ask
            && ask(host.Replace('.', '_'), port, protocol, out var newHost, out var newPort))
        {
            port = newPort;
            LogMgr.Log($"GetSecurityServerIP=>{newHost}:{newPort}");
            return newHost;
        }

        var address = (FindPrefixed(host) ?? Dns.GetHostAddresses(host, AddressFamily.InterNetwork)[0]).ToString();
        LogMgr.Log($"使用官方服务器:{address}");
        return address;
    }

    private IPAddress? FindPrefixed(string host)
    {
        if (BestDomainPrefix.Length == 0 || IPAddress.TryParse(host, out _))
            return null;

        try
        {
            return Dns.GetHostAddresses($"{BestDomainPrefix}.{host}", AddressFamily.InterNetwork).FirstOrDefault();
        }
        catch (SocketException)
        {
            return null;
        }
    }
}
