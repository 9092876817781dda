namespace Dorvane.Client.Net.Commands;

/// <summary>A command that says everything by its id.</summary>
public class NetCmd : NetCmdBase
{
    public NetCmd()
    {
    }

    public NetCmd(NetCmdType id) => SetCmdType(id);
}
