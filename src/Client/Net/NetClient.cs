using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Net;

/// <summary>
/// Base of the TCP and UDP connections: connects to the server, queues commands, and runs the thread that sends,
/// receives and finally closes the socket.
/// </summary>
public abstract class NetClient(INetHandler? handler, uint queueSize) : INetClient
{
    private readonly SafeArray<SendCmdPack> m_SendList = new(queueSize);
    private readonly ManualResetEventSlim m_Ended = new();
    private bool m_Connected;
    private volatile bool m_Notify;

    // Doesn't use Socket.Connected, which a single refused datagram sets to false.
    public bool IsConnected => Volatile.Read(ref m_Connected);

    public uint Waiting => m_SendList.Count;

    public abstract bool Connect(string ip, ushort port, uint newip, ushort newport, bool bThread);

    /// <summary>
    /// Closes the connection, or cancels a <see cref="Connect"/> that is still running on another thread.
    /// </summary>
    public virtual void Disconnect()
    {
        m_Ended.Set();
        var wasConnected = Interlocked.Exchange(ref m_Connected, false);
        if (wasConnected)
            handler?.StateChanged(NetState.NET_DISCONNECT);
    }

    public void Update()
    {
        if (!m_Notify)
            return;
        m_Notify = false;
        handler?.StateChanged(NetState.NET_DISCONNECT);
    }

    public void Send<T>(T cmd)
        where T : NetCmdBase
    {
        if (m_SendList.HasSpace)
        {
            m_SendList.AddItem(new SendCmdPack(cmd, TypeSize<T>.HASH));
            return;
        }
        LogMgr.Log("发送命令队列已满");
        OnQueueFull();
    }

    /// <summary>
    /// Creates a socket with the settings that all connections use: IPv4, and TCP sends small amounts of data without
    /// delay.
    /// </summary>
    public static Socket CreateSocket(bool bTCP, bool blocking)
    {
        var socket = bTCP
            ? new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp)
            : new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        if (bTCP)
        {
            socket.NoDelay = true;
            socket.LingerState = new LingerOption(enable: true, seconds: 1);
        }
        socket.SendBufferSize = 8192;
        socket.ReceiveBufferSize = 8192;
        socket.Blocking = blocking;
        return socket;
    }

    protected virtual void OnQueueFull() { }

    /// <summary>
    /// The next command in the queue as bytes, after <paramref name="prefixSize"/> unused bytes; null if the queue is
    /// empty. Commands that can't be converted are skipped.
    /// </summary>
    protected byte[]? TakeFrame(int prefixSize)
    {
        while (m_SendList.HasItem)
        {
            if (NetCmdHelper.CmdToBytes(m_SendList.GetItem(), prefixSize) is { } frame)
                return frame;
        }
        return null;
    }

    /// <summary>
    /// Opens a TCP connection. Null if the server refuses it or doesn't answer within 3 seconds, or if Disconnect is
    /// called.
    /// </summary>
    protected Socket? Open(string host, ushort port)
    {
        var address = HostNames.Instance.GetHostAddresses(host, ref port, HostNames.Tcp);
        var socket = CreateSocket(bTCP: true, blocking: false);
        var isConnected = BeginConnect(socket, address, port);
        if (isConnected)
            isConnected = IsAccepted(socket);
        if (isConnected)
            return socket;
        socket.Dispose();
        return null;
    }

    /// <summary>Waits up to 3 seconds for the server's answer. True if it has accepted the connection.</summary>
    private bool IsAccepted(Socket socket)
    {
        var isAnswered = WaitFor(socket, SelectMode.SelectWrite, Stopwatch.StartNew(), milliseconds: 3000);
        return isAnswered && socket.GetSocketOption(SocketOptionLevel.Socket, SocketOptionName.Error) is 0;
    }

    protected static bool BeginConnect(Socket socket, string address, ushort port)
    {
        try
        {
            socket.Connect(IPAddress.Parse(address), port);
            return true;
        }
        catch (SocketException e)
        {
            return e.SocketErrorCode is SocketError.WouldBlock or SocketError.InProgress;
        }
    }

    /// <summary>Waits until the socket is ready. False if the time is up or Disconnect is called.</summary>
    protected bool WaitFor(Socket socket, SelectMode what, Stopwatch since, int milliseconds)
    {
        while (!m_Ended.IsSet && since.ElapsedMilliseconds < milliseconds)
        {
            if (socket.Poll(microSeconds: 10_000, what))
                return true;
        }
        return false;
    }

    protected void Pause(int milliseconds) => m_Ended.Wait(milliseconds);

    /// <summary>
    /// Marks the connection as open and starts its thread. If <paramref name="link"/> is null, there is no thread, and
    /// the caller closes the socket.
    /// </summary>
    protected void Start(Socket socket, ILinkState? link)
    {
        Volatile.Write(ref m_Connected, true);
        if (link is null)
            return;
        var thread = new Thread(() => Run(socket, link)) { IsBackground = true, Name = GetType().Name };
        thread.Start();
    }

    private void Run(Socket socket, ILinkState link)
    {
        try
        {
            while (!m_Ended.IsSet)
            {
                var isAlive = link.Pass(socket, Utility.GetTickCount());
                if (!isAlive)
                    break;

                // Waits for data, but only for a moment, since there may soon be something to send. While the receive
                // buffer is full, new data stays in the socket, and Poll wouldn't wait.
                var isBufferFull = link.Room.IsEmpty;
                if (isBufferFull)
                    Pause(1);
                else
                    socket.Poll(microSeconds: 5000, SelectMode.SelectRead);
            }
        }
        catch (Exception e)
        {
            // Only logs the exception: on this thread it would end the program.
            LogMgr.Log(e.ToString());
        }
        var wasConnected = Interlocked.Exchange(ref m_Connected, false);
        if (wasConnected)
            m_Notify = true;
        socket.Dispose();
    }
}
