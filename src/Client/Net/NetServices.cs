using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Net;

/// <summary>The one way to the servers: opens and ends links, sends commands, and hands the received ones to whoever wants them first.</summary>
public sealed class NetServices : Singleton<NetServices>, IDisposable
{
    private const uint MostWaiting = 2;

    private readonly Lock m_Linking = new();
    private volatile NetLink? m_Link;
    private NetLink? m_Connecting;

    /// <summary>The link broke while one state gave way to the next.</summary>
    private bool m_IsLossUntold;

    /// <summary>The active logic state. Commands wait while there is none.</summary>
    public ICmdHandler? CmdHandler { get; set; }

    /// <summary>Sees next what the active state leaves.</summary>
    public Func<NetCmdPack, bool>? HeadImages { get; set; }

    public ICmdHandler? FinalHandler { get; set; }

    /// <summary>Shows the text of a key with a code and ends the program. Comes from any thread.</summary>
    public Action<string, ushort>? Fatal { get; set; }

    /// <summary>The hall takes no more commands, so the player has to log on again.</summary>
    public Action? LogOff { get; set; }

    public bool IsConnected => m_Link?.Client.IsConnected == true;

    /// <summary>
    /// More waits to be sent than a line can carry at once. A cannon asks again and again, and has to wait then: all else that the player wishes comes behind its
    /// shots, and a full queue logs him off.
    /// </summary>
    public bool IsBusy => m_Link?.Client.Waiting > MostWaiting;

    /// <summary>The link was lost, and the hall has not let the player in again yet.</summary>
    public bool IsReturning { get; set; }

    public void GlobalInit() => CmdHandler = null;

    /// <summary>Blocks for seconds: call it on a thread of its own. A Disconnect meanwhile ends it.</summary>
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
        var connected = link.Client.Connect(ip, port, newip, newport, true);
        lock (m_Linking)
        {
            if (m_Connecting == link)
            {
                m_Connecting = null;
                m_Link = link;
                return connected;
            }
        }

        // Nobody waits for it any more.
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

        // Its end is reported while it still counts as the current one; whoever hears that may already open the next.
        link?.Client.Disconnect();
        lock (m_Linking)
        {
            if (m_Link == link)
                m_Link = null;
        }
        m_IsLossUntold = false;
    }

    /// <summary>Nobody changes the command afterwards: the link's thread still reads it.</summary>
    public void Send<T>(NetCmdType id, T cmd) where T : NetCmdBase
    {
        // Its bytes are laid out as those of T.
        if (cmd.GetType() != typeof(T))
        {
            LogMgr.Log($"命令类型不相等:{cmd}");
            return;
        }
        cmd.SetCmdType(id);
        if (m_Link is { Client: { IsConnected: true } client })
            client.Send(cmd);
    }

    /// <summary>Once a frame: tells of a lost link and hands out what has come.</summary>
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

        // A handler may end the link, clear the queue or step back in the middle.
        while (CmdHandler is { } handler && m_Link is { HasItem: true } link)
        {
            var pack = link.GetItem();
            try
            {
                if (!handler.Handle(pack) && HeadImages?.Invoke(pack) != true)
                    FinalHandler?.Handle(pack);
            }
            catch (Exception fault)
            {
                // Whoever can't stand one command must not hold up those behind it, nor the rest of the frame.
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
        CmdHandler = FinalHandler = null;
        Disconnect();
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
