using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Net;

/// <summary>Takes what no logic state wanted: the log-on looks first, then the managers. What none of them knows is dropped.</summary>
public sealed class ClientMsgHandle : ICmdHandler
{
    public Func<NetCmdPack, bool>? Logon { get; set; }

    public CmdTable Managers { get; } = new();

    public bool CanProcessCmd() => true;

    public bool Handle(NetCmdPack pack) => Logon?.Invoke(pack) == true || Managers.Handle(pack);

    public void StateChanged(NetState state)
    {
    }
}
