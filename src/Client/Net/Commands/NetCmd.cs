namespace Dorvane.Client.Net.Commands;

/// <summary>A command without fields: its ID says everything.</summary>
public class NetCmd : NetCmdBase
{
    public NetCmd() { }

    public NetCmd(NetCmdType id) => SetCmdType(id);
}
