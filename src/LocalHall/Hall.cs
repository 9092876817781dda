using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using Dorvane.Client.Config;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Engine.Hosting;
using Dorvane.LocalHall.Tables;

namespace Dorvane.LocalHall;

/// <summary>
/// The servers on this machine: a log-on server and a hall, enough to play and to test alone. One thread plays them all, with services of its own, so
/// what answers commands and keeps the hall's state needs no locks.
/// </summary>
public sealed class Hall : IDisposable
{
    /// <summary>Milliseconds between two steps of the hall's world.</summary>
    public const int StepTime = 20;

    /// <summary>This machine's address, as commands tell it.</summary>
    internal const uint Loopback = 0x0100007F;

    // After a sleep of the machine the world goes on, it does not catch up.
    private const int MostLag = 10_000;

    private readonly IHost m_Host;
    private readonly ConcurrentDictionary<NetCmdType, Action<Session, NetCmdBase>> m_Answers = new();
    private readonly ConcurrentQueue<Action> m_Wishes = new();
    private readonly LogOnServer m_LogOnServer;
    private readonly Gateway m_Gateway;
    private readonly Thread m_Thread;
    private volatile bool m_Closed;
    private long m_Stepped;

    /// <summary>Opens on the given ports, or on any free ones. Throws a SocketException where a port is taken.</summary>
    public Hall(IHost host, int seed = 1, ushort logOnPort = 0, ushort gatePort = 0)
    {
        m_Host = host;
        Chance = new Random(seed);
        m_LogOnServer = new LogOnServer(this, logOnPort);
        try
        {
            m_Gateway = new Gateway(this, gatePort);
        }
        catch
        {
            m_LogOnServer.Dispose();
            throw;
        }
        // A hall on a port of its own is there again tomorrow, and knows its players.
        Accounts = new Accounts(this, logOnPort == 0 ? null : Path.Combine(host.Device.DataFolder, "server", "accounts.json"));
        Entrance = new Entrance(this);
        FirstQuestions.Answer(this);
        Rooms = new FishRooms(this);

        m_Thread = new Thread(Run) { IsBackground = true, Name = nameof(Hall) };
        m_Thread.Start();
    }

    /// <summary>A client is gone, for whatever reason.</summary>
    public event Action<Session>? Left;

    /// <summary>The world goes on by StepTime.</summary>
    public event Action? Stepped;

    public ushort LogOnPort => m_LogOnServer.Port;

    public ushort GatePort => m_Gateway.Port;

    public Random Chance { get; }

    public LineFaults Faults { get; } = new();

    public Accounts Accounts { get; }

    public Entrance Entrance { get; }

    public FishRooms Rooms { get; }

    public DateTime LocalTime => m_Host.Clock.GetLocalNow().DateTime;

    /// <summary>Seconds since 1970.</summary>
    public long Now => m_Host.Clock.GetUtcNow().ToUnixTimeSeconds();

    /// <summary>Says who answers a command. The last word counts.</summary>
    public void On<T>(NetCmdType id, Action<Session, T> answer) where T : NetCmdBase => m_Answers[id] = (session, cmd) => answer(session, (T)cmd);

    /// <summary>Does something on the hall's thread: the way in for everybody outside.</summary>
    public Task Do(Action wish)
    {
        var done = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        m_Wishes.Enqueue(() =>
        {
            try
            {
                wish();
                done.SetResult();
            }
            catch (Exception e)
            {
                done.SetException(e);
            }
        });
        return done.Task;
    }

    internal IAssets Assets => m_Host.Assets;

    /// <summary>Whoever plays here alone can read the names of the others.</summary>
    internal bool SpeaksEnglish => StringTable.LanguageOf(m_Host) == "English";

    /// <summary>Never 0.</summary>
    internal uint NewKey() => (uint)Chance.Next(1, int.MaxValue);

    public void Log(string line) => m_Host.Log(line);

    public void Dispose()
    {
        m_Closed = true;
        m_Thread.Join();
        // Who closes his window in the middle of a round keeps what he has won.
        Accounts.Save();
        m_LogOnServer.Dispose();
        m_Gateway.Dispose();
    }

    internal static Socket Open(SocketType kind, ushort port)
    {
        // Without its protocol named, a port stays taken for a minute after its server has gone.
        var socket = new Socket(AddressFamily.InterNetwork, kind, kind == SocketType.Stream ? ProtocolType.Tcp : ProtocolType.Udp);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, port));
        if (kind == SocketType.Stream)
            socket.Listen();
        return socket;
    }

    internal static ushort PortOf(Socket socket) => (ushort)((IPEndPoint)socket.LocalEndPoint!).Port;

    /// <summary>False for what is no command at all.</summary>
    internal bool Answer(Session session, NetCmdBase? cmd)
    {
        if (cmd is null)
            return false;
        if (!m_Answers.TryGetValue(cmd.GetCmdType(), out var answer))
        {
            Log($"Nobody answers {cmd.GetCmdType()}.");
            return true;
        }

        try
        {
            answer(session, cmd);
        }
        catch (Exception e)
        {
            // One bad answer must not end the link, nor close the hall for everybody.
            Log(e.ToString());
        }
        return true;
    }

    internal void Leave(Session session) => Left?.Invoke(session);

    private void Run()
    {
        using var services = new RunningClient(m_Host);
        var clock = GlobalTimer.Instance;
        m_Stepped = clock.Ticks;
        while (!m_Closed)
        {
            try
            {
                Pass(clock.Ticks);
            }
            catch (Exception e)
            {
                Log(e.ToString());
            }
            m_Gateway.Wait();
        }
    }

    private void Pass(long time)
    {
        while (m_Wishes.TryDequeue(out var wish))
            wish();
        for (m_Stepped = Math.Max(m_Stepped, time - MostLag); time - m_Stepped >= StepTime;)
        {
            m_Stepped += StepTime;
            Stepped?.Invoke();
        }
        m_LogOnServer.Pass(unchecked((uint)time));
        m_Gateway.Pass(time);
    }
}
