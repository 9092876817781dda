using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Net;

/// <summary>
/// Handles the commands that the active state didn't: first the log-on gets them, then the managers. Unknown commands
/// are dropped.
/// </summary>
public sealed class ClientMsgHandle : ICmdHandler
{
    public Func<NetCmdPack, bool>? Logon { get; set; }

    public CmdTable Managers { get; } = new();

    public bool CanProcessCmd() => true;

    public bool Handle(NetCmdPack pack) => Logon?.Invoke(pack) == true || Managers.Handle(pack);

    public void StateChanged(NetState state) { }
}
