namespace Dorvane.Client.Net.Commands;

/// <summary>A received command on its way to the main thread.</summary>
public sealed class NetCmdPack
{
    public required NetCmdBase cmd;

    /// <summary>When it came, by Utility.GetTickCount: what it tells has gone on since.</summary>
    public uint tick;
}
