namespace Dorvane.Client.Net;

/// <summary>The words and times that every link shares with its server.</summary>
public static class LinkWords
{
    /// <summary>Marks a word as an acknowledgement; the rest is the number of the command.</summary>
    public const uint Answer = 0x80000000;

    /// <summary>Milliseconds without a word from the other side until a link counts as lost.</summary>
    public const uint SilenceLimit = 5000;

    /// <summary>Milliseconds without sending until a keep-alive goes out.</summary>
    public const uint KeepAliveTime = 1000;

    public static ReadOnlySpan<byte> KeepAlive => [0xFF, 0xFF, 0xFF, 0xFF];

    public static bool IsKeepAlive(uint word) => word is ConstValue.HEARBEAT_ID or ConstValue.PING_ID;
}
