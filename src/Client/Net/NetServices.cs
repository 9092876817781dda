using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Net;

/// <summary>
/// Connects the client to the log-on server or the hall, sends commands, and passes received ones to their handlers.
/// </summary>
public sealed class NetServices : Singleton<NetServices>, IDisposable
{
    private const uint MostWaiting = 2;

    private readonly Lock m_Linking = new();
    private volatile NetLink? m_Link;
    private NetLink? m_Connecting;

    /// <summary>
    /// Whether the connection was lost while no state was active. <see cref="Update"/> informs the next one.
    /// </summary>
    private bool m_IsLossUntold;

    /// <summary>
    /// The active state, which gets received commands first. Null between two states: commands then stay in the queue.
    /// </summary>
    public ICmdHandler? CmdHandler { get; set; }

    /// <summary>
    /// Gets the commands that the active state didn't handle, before <see cref="FinalHandler"/>. Returns false to pass
    /// them on.
    /// </summary>
    public Func<NetCmdPack, bool>? HeadImages { get; set; }

    public ICmdHandler? FinalHandler { get; set; }

    /// <summary>
    /// Shows a message, given by its text key and an error code, and ends the program. May be called on any thread.
    /// </summary>
    public Action<string, ushort>? Fatal { get; set; }

    /// <summary>
    /// Logs the player off. Called when the queue of unsent commands is full, because the hall acknowledges them too
    /// slowly.
    /// </summary>
    public Action? LogOff { get; set; }

    public bool IsConnected => m_Link?.Client.IsConnected == true;

    /// <summary>
    /// Whether more than two commands are still waiting to be sent. Requests that a cannon repeats must then be held
    /// back: the player's other requests would be queued behind them, and a full queue logs him off.
    /// </summary>
    public bool IsBusy => m_Link?.Client.Waiting > MostWaiting;

    /// <summary>True from the loss of the connection to the hall until the hall has let the player in again.</summary>
    public bool IsReturning { get; set; }

    public void GlobalInit() => CmdHandler = null;

    /// <summary>
    /// Opens a new connection. This can block for seconds, so call it on a separate thread. <see cref="Disconnect"/>
    /// cancels it.
    /// </summary>
    public bool Connect(bool bTCP, string ip, ushort port, uint newip, ushort newport)
    {
        if (IsConnected)
        {
            LogMgr.Log("TCP is connected.");
            return false;
        }

        var link = new NetLink(this, bTCP);
        lock (m_Linking)
            m_Connecting = link;
        LogMgr.Log($"Net connected: {ip}   port:{port}");
        var isOpen = link.Client.Connect(ip, port, newip, newport, true);
        lock (m_Linking)
        {
            if (m_Connecting == link)
            {
                m_Connecting = null;
                // A failed connection is stored, too: it replaces the previous one, and so drops the commands from
                // there that nobody has handled yet.
                m_Link = link;
                return isOpen;
            }
        }

        // Closes the new connection: while it was being opened, Disconnect was called or another Connect began.
        link.Client.Disconnect();
        return false;
    }

    public void Disconnect()
    {
        NetLink? link;
        lock (m_Linking)
        {
            m_Connecting?.Client.Disconnect();
            m_Connecting = null;
            link = m_Link;
        }

        // Disconnects first and clears m_Link afterwards, since StateChanged ignores all connections but m_Link. Its
        // handlers may already open the next one.
        link?.Client.Disconnect();
        lock (m_Linking)
        {
            if (m_Link == link)
                m_Link = null;
        }
        m_IsLossUntold = false;
    }

    /// <summary>
    /// Sends a command if there is a connection. The caller must not change the command afterwards, since the
    /// connection's thread reads it later.
    /// </summary>
    public void Send<T>(NetCmdType id, T cmd)
        where T : NetCmdBase
    {
        // Refuses objects of a derived class: the command is written with the layout of T.
        if (cmd.GetType() != typeof(T))
        {
            LogMgr.Log($"命令类型不相等:{cmd}");
            return;
        }
        cmd.SetCmdType(id);
        if (m_Link is { Client: { IsConnected: true } client })
            client.Send(cmd);
    }

    /// <summary>
    /// Call this once in each frame: it reports a lost connection and passes received commands to their handlers.
    /// </summary>
    public bool Update(float delta)
    {
        m_Link?.Client.Update();
        if (m_IsLossUntold && CmdHandler is { } next)
        {
            m_IsLossUntold = false;
            next.StateChanged(NetState.NET_DISCONNECT);
        }
        if (CmdHandler?.CanProcessCmd() != true)
            return true;

        // Reads the properties again for each command, since a handler may close the connection, clear the queue or end
        // its state.
        while (CmdHandler is { } handler)
        {
            if (TakeReceived() is not { } pack)
                break;
            try
            {
                var isHandled = handler.Handle(pack);
                if (!isHandled)
                    isHandled = HeadImages?.Invoke(pack) == true;
                if (!isHandled)
                    FinalHandler?.Handle(pack);
            }
            catch (Exception fault)
            {
                // Reports the exception and goes on: one faulty handler must not stop the following commands or the
                // rest of the frame.
                ReportException.Instance.AddException($"{pack.cmd.GetCmdType()}: {fault}");
            }
        }
        return true;
    }

    public void ClearCmd()
    {
        while (m_Link is { HasItem: true } link)
            link.GetItem();
    }

    public void ClearCmdAndHandler()
    {
        CmdHandler = null;
        ClearCmd();
    }

    public void Dispose()
    {
        FinalHandler = null;
        CmdHandler = null;
        Disconnect();
    }

    /// <summary>Removes the next command from the queue and returns it; null if none has arrived.</summary>
    private NetCmdPack? TakeReceived()
    {
        var link = m_Link;
        return link?.HasItem == true ? link.GetItem() : null;
    }

    internal void StateChanged(NetLink link, NetState state)
    {
        if (link != m_Link || state != NetState.NET_DISCONNECT)
            return;
        m_IsLossUntold = CmdHandler is null;
        CmdHandler?.StateChanged(state);
        FinalHandler?.StateChanged(state);
    }
}
