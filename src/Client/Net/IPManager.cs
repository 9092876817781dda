using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Dorvane.Client.Net;

public enum ADDRESSFAM
{
    IPv4,
    IPv6,
}

/// <summary>The device's own place in the network.</summary>
public static class IPManager
{
    /// <summary>The last address that the system names; empty without one, null where the system knows no such family.</summary>
    public static string? GetIP(ADDRESSFAM family)
    {
        if (family == ADDRESSFAM.IPv6 && !Socket.OSSupportsIPv6)
            return null;

        var wanted = family == ADDRESSFAM.IPv4 ? AddressFamily.InterNetwork : AddressFamily.InterNetworkV6;
        return NetworkInterface.GetAllNetworkInterfaces()
            .SelectMany(card => card.GetIPProperties().UnicastAddresses)
            .LastOrDefault(place => place.Address.AddressFamily == wanted)?.Address.ToString() ?? "";
    }
}
