using Dorvane.Engine.Scene;

namespace Dorvane.Client.Net;

/// <summary>Looks for the nearest way to the servers: not built yet, so the usual one stays.</summary>
public static class BestProxy
{
    public static IEnumerable<Wait> EnumBestProxyServer() => [];
}
