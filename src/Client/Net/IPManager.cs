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
        return NetworkInterface
            .GetAllNetworkInterfaces()
            .SelectMany(card => card.GetIPProperties().UnicastAddresses)
            .LastOrDefault(place => place.Address.AddressFamily == wanted)
            ?.Address.ToString()
            ?? "";
    }
}
