using System.Net;
using System.Net.Sockets;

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

        var isBare = BestDomainPrefix.Length == 0 || IPAddress.TryParse(host, out _);
        var address = (isBare ? null : Find($"{BestDomainPrefix}.{host}")) ?? Find(host) ?? throw new SocketException((int)SocketError.HostNotFound);
        LogMgr.Log($"使用官方服务器:{address}");
        return address.ToString();
    }

    /// <summary>Null where the name leads nowhere, and where it is none at all: names come from settings and servers.</summary>
    private static IPAddress? Find(string host)
    {
        try
        {
            return Dns.GetHostAddresses(host, AddressFamily.InterNetwork).FirstOrDefault();
        }
        catch (Exception fault) when (fault is SocketException or ArgumentException)
        {
            return null;
        }
    }
}
