using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Net;

/// <summary>Takes what no logic state wanted: the log-on looks first, then each main type has its manager. What has none is dropped.</summary>
public sealed class ClientMsgHandle : ICmdHandler
{
    private readonly Dictionary<byte, Func<NetCmdBase, bool>> m_Managers = [];

    public Func<NetCmdPack, bool>? Logon { get; set; }

    public void Add(MainCmdType type, Func<NetCmdBase, bool> handleCmd) => m_Managers.Add((byte)type, handleCmd);

    public bool CanProcessCmd() => true;

    public bool Handle(NetCmdPack pack) =>
        Logon?.Invoke(pack) == true || !m_Managers.TryGetValue(pack.cmd.CmdType, out var handleCmd) || handleCmd(pack.cmd);

    public void StateChanged(NetState state)
    {
    }
}
