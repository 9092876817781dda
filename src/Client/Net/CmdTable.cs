using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Net;

/// <summary>Who does what with which command: the one way to take them, for states and managers alike. A command stands in a table once.</summary>
public sealed class CmdTable
{
    private readonly Dictionary<NetCmdType, Func<NetCmdPack, bool>> m_Handlers = [];

    public void On<T>(NetCmdType id, Action<T> handle) where T : NetCmdBase => On(id, pack => handle((T)pack.cmd));

    /// <param name="handle">False where others are to see the command, too.</param>
    public void On<T>(NetCmdType id, Func<T, bool> handle) where T : NetCmdBase => Add(id, pack => handle((T)pack.cmd));

    /// <summary>For what has gone on since the command came.</summary>
    public void On(NetCmdType id, Action<NetCmdPack> handle) => Add(id, pack =>
    {
        handle(pack);
        return true;
    });

    /// <summary>Takes all that another table takes.</summary>
    public void Include(CmdTable other)
    {
        foreach (var (id, handle) in other.m_Handlers)
            Add(id, handle);
    }

    /// <summary>False for a command that is for others.</summary>
    public bool Handle(NetCmdPack pack) => m_Handlers.TryGetValue(pack.cmd.GetCmdType(), out var handle) && handle(pack);

    private void Add(NetCmdType id, Func<NetCmdPack, bool> handle)
    {
        if (!m_Handlers.TryAdd(id, handle))
            throw new InvalidOperationException($"{id} has an owner already.");
    }
}
