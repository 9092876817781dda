namespace Dorvane.Client.Net;

/// <summary>Markers (32-bit numbers) and times in the protocol between client and servers.</summary>
public static class LinkWords
{
    /// <summary>
    /// Bit that marks a number as an acknowledgement. The other bits are the number of the acknowledged command.
    /// </summary>
    public const uint Answer = 0x80000000;

    /// <summary>Milliseconds without data from the other side after which a connection counts as lost.</summary>
    public const uint SilenceLimit = 5000;

    /// <summary>Milliseconds without sending after which a keep-alive marker is sent.</summary>
    public const uint KeepAliveTime = 1000;

    public static ReadOnlySpan<byte> KeepAlive => [0xFF, 0xFF, 0xFF, 0xFF];

    public static bool IsKeepAlive(uint word) => word is ConstValue.HEARBEAT_ID or ConstValue.PING_ID;
}
