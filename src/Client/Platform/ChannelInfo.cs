namespace Dorvane.Client.Platform;

/// <summary>The distribution channel that the client reports to the servers.</summary>
public static class ChannelInfo
{
    public const string Code = "googleplay";

    public const uint ID = 3;
}
