namespace Dorvane.Client.Net.Commands;

/// <summary>A received command that waits for the main thread.</summary>
public sealed class NetCmdPack
{
    public required NetCmdBase cmd;

    /// <summary>
    /// Time of arrival, from <see cref="Utility.GetTickCount"/>. The main thread may handle the command seconds later,
    /// and then has to make up for the delay.
    /// </summary>
    public uint tick;
}
