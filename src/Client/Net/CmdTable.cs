using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Net;

/// <summary>
/// Maps command IDs to their handlers. States and managers receive their commands through such tables. Each command has
/// one handler: registering a second one throws.
/// </summary>
public sealed class CmdTable
{
    private readonly Dictionary<NetCmdType, Func<NetCmdPack, bool>> m_Handlers = [];

    public void On<T>(NetCmdType id, Action<T> handle)
        where T : NetCmdBase => On(id, pack => handle((T)pack.cmd));

    /// <param name="handle">Returns false to pass the command on to the next receiver.</param>
    public void On<T>(NetCmdType id, Func<T, bool> handle)
        where T : NetCmdBase => Add(id, pack => handle((T)pack.cmd));

    /// <summary>
    /// Registers a handler that needs the command's time of arrival, because what the command started has gone on since
    /// then.
    /// </summary>
    public void On(NetCmdType id, Action<NetCmdPack> handle)
    {
        Add(id, pack =>
        {
            handle(pack);
            return true;
        });
    }

    /// <summary>Adds all handlers that another table has now.</summary>
    public void Include(CmdTable other)
    {
        foreach (var (id, handle) in other.m_Handlers)
            Add(id, handle);
    }

    /// <summary>Calls the command's handler. False if there is none, or if it passes the command on.</summary>
    public bool Handle(NetCmdPack pack) =>
        m_Handlers.TryGetValue(pack.cmd.GetCmdType(), out var handle) && handle(pack);

    private void Add(NetCmdType id, Func<NetCmdPack, bool> handle)
    {
        if (!m_Handlers.TryAdd(id, handle))
            throw new InvalidOperationException($"{id} has an owner already.");
    }
}
