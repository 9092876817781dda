namespace Dorvane.Client.Net.Commands;

/// <summary>A received command that waits for the main thread.</summary>
public sealed class NetCmdPack
{
    public required NetCmdBase cmd;

    /// <summary>Time of arrival, from <see cref="Utility.GetTickCount"/>. What the command started has gone on since then.</summary>
    public uint tick;
}
