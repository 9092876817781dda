using Dorvane.Client.Config;
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Net;

/// <summary>Who does what with which command.</summary>
public sealed class CmdTable
{
    private readonly Dictionary<NetCmdType, Func<NetCmdBase, bool>> m_Handlers = [];

    public IEnumerable<NetCmdType> Types => m_Handlers.Keys;

    /// <param name="handle">False where others are to see the command, too.</param>
    public void On<T>(NetCmdType id, Func<T, bool> handle) where T : NetCmdBase => m_Handlers.Add(id, cmd => handle((T)cmd));

    public void On<T>(NetCmdType id, Action<T> handle) where T : NetCmdBase => m_Handlers.Add(id, cmd =>
    {
        handle((T)cmd);
        return true;
    });

    public bool Handle(NetCmdBase cmd) => m_Handlers.TryGetValue(cmd.GetCmdType(), out var handle) && handle(cmd);
}
