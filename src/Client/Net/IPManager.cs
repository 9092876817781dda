using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Dorvane.Client.Net;

public enum ADDRESSFAM
{
    IPv4,
    IPv6,
}

/// <summary>Finds the device's own IP address.</summary>
public static class IPManager
{
    /// <summary>
    /// The last address of the given family that the system lists. Empty if there is none; null if the system doesn't
    /// support IPv6 and it was asked for.
    /// </summary>
    public static string? GetIP(ADDRESSFAM family)
    {
        if (family == ADDRESSFAM.IPv6 && !Socket.OSSupportsIPv6)
            return null;

        var wanted = family == ADDRESSFAM.IPv4 ? AddressFamily.InterNetwork : AddressFamily.InterNetworkV6;
        var cards = NetworkInterface.GetAllNetworkInterfaces();
        var addresses = cards.SelectMany(static card => card.GetIPProperties().UnicastAddresses);
        var last = addresses.LastOrDefault(entry => entry.Address.AddressFamily == wanted);
        return last?.Address.ToString() ?? "";
    }
}
