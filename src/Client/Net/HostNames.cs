using System.Net;
using System.Net.Sockets;

namespace Dorvane.Client.Net;

/// <summary>
/// Resolves the host names of servers. The web site decides whether names get a prefix, and whether connections go
/// through a security service instead.
/// </summary>
public sealed class HostNames : Singleton<HostNames>
{
    public const int Tcp = 6;
    public const int Udp = 17;

    public delegate bool SecurityServer(string host, ushort port, int protocol, out string newHost, out ushort newPort);

    public string BestDomainPrefix { get; set; } = "";

    public bool EnableTaijidun { get; set; } = true;

    /// <summary>
    /// Whether the client has finished asking the web site for <see cref="BestDomainPrefix"/> and
    /// <see cref="EnableTaijidun"/>. Also true if no answer came.
    /// </summary>
    public bool EnumBestProxyCompleted { get; set; }

    /// <summary>
    /// Asks the platform's security service for the address to use in place of a server's own. Returns false if it has
    /// none.
    /// </summary>
    public SecurityServer? GetSecurityServerIP { get; set; }

    /// <summary>
    /// Resolves a host name to an IPv4 address. If the security service is in use, it may return another address and
    /// port instead. Throws a <see cref="SocketException"/> if the name can't be resolved.
    /// </summary>
    public string GetHostAddresses(string host, ref ushort port, int protocol)
    {
        LogMgr.Log($"original:{host}:{port}");
        var isDownloadServer = host.Contains("resftp");
        var mayUseService = EnableTaijidun && !isDownloadServer;
        if (mayUseService && GetSecurityServerIP is { } findAddress)
        {
            var hasAddress = findAddress(host.Replace('.', '_'), port, protocol, out var newHost, out var newPort);
            if (hasAddress)
            {
                port = newPort;
                LogMgr.Log($"GetSecurityServerIP=>{newHost}:{newPort}");
                return newHost;
            }
        }

        IPAddress? address = null;
        var isName = !IPAddress.TryParse(host, out _);
        var needsPrefix = isName && BestDomainPrefix.Length > 0;
        if (needsPrefix)
            address = Find($"{BestDomainPrefix}.{host}");
        address ??= Find(host);
        if (address is null)
            throw new SocketException((int)SocketError.HostNotFound);
        LogMgr.Log($"使用官方服务器:{address}");
        return address.ToString();
    }

    /// <summary>
    /// Returns a host's IPv4 address; null if its name can't be resolved or is invalid, which happens since names come
    /// from settings and servers.
    /// </summary>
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
