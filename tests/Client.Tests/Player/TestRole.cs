using System.Net;
using System.Net.Sockets;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;

namespace Dorvane.Client.Tests.Player;

/// <summary>A client whose player is logged on, and the server's end of its connection.</summary>
internal sealed class TestRole : IDisposable
{
    private readonly TcpListener m_Hall = new(IPAddress.Loopback, 0);
    private readonly Socket m_Link;

    /// <summary>Commands that the client has sent, and the test has received but not read yet.</summary>
    private Queue<NetCmdBase?> m_Unread = [];

    public TestRole(tagRoleInfo? record = null)
    {
        Client = new TestClient().ToLogOn();
        m_Hall.Start();
        Assert.True(
            NetServices.Instance.Connect(true, "127.0.0.1", (ushort)((IPEndPoint)m_Hall.LocalEndpoint).Port, 0, 0)
        );
        m_Link = m_Hall.AcceptSocket();
        m_Link.ReceiveTimeout = 20_000;
        Role.RoleMe.SetRoleInfo(record ?? new() { dwUserID = 7, NickName = "Nemo" });
    }

    public TestClient Client { get; }

    public PlayerRole Role => PlayerRole.Instance;

    public RoleMe Me => PlayerRole.Instance.RoleMe;

    /// <summary>The tip that is on the screen now; null if there is none. Closes it.</summary>
    public string? Tip
    {
        get
        {
            Client.Step();
            var text = Client.Tip;
            GlobalHallUIMgr.Instance.ShutDownSystemTipsUI();
            Client.Step();
            return text;
        }
    }

    /// <summary>The texts of the open message box; empty if none is open.</summary>
    public string Box
    {
        get
        {
            Client.Step();
            return string.Join('|', Client.Player.Texts("Inner_MessageWind/Box"));
        }
    }

    /// <summary>Passes a command to the client, as if it had just been received.</summary>
    public void Receive<T>(NetCmdType id, T cmd)
        where T : NetCmdBase
    {
        cmd.SetCmdType(id);
        NetServices.Instance.FinalHandler!.Handle(new() { cmd = cmd, tick = Utility.GetTickCount() });
    }

    /// <summary>Sends several commands from the server to the client at once, over the real connection.</summary>
    public void Say(params IEnumerable<byte[]> frames) => m_Link.Send([.. frames.SelectMany(static frame => frame)]);

    /// <summary>
    /// Sends a heartbeat. Tests that run for more than a few seconds need it to keep the connection alive.
    /// </summary>
    public void KeepLink()
    {
        // The client's other thread first reads the clock, then receives and sends. If it was interrupted in between,
        // the first heartbeat counts from an earlier time. After its reply it reads the clock again, so the second one
        // counts from now.
        for (var i = 0; i < 2; i++)
        {
            m_Link.Send([0xFF, 0xFF, 0xFF, 0xFF]);
            m_Unread = new(ReadAll());
        }
    }

    /// <summary>The next command that the client has sent. It must be of type T.</summary>
    public T Sent<T>()
        where T : NetCmdBase => Assert.IsType<T>(Next());

    /// <summary>
    /// The next command of type T that the client has sent. Skips others, such as those that the lobby sends on its
    /// own.
    /// </summary>
    public T FindSent<T>()
        where T : NetCmdBase
    {
        while (true)
            if (Next() is T found)
                return found;
    }

    /// <summary>How many commands of type T the client has sent since the last one that the test has read.</summary>
    public int CountSent<T>()
        where T : NetCmdBase => ReadAll().OfType<T>().Count();

    public void Dispose()
    {
        Client.Dispose();
        m_Link.Dispose();
        m_Hall.Dispose();
    }

    /// <summary>All commands that the client has sent since the last one that the test has read.</summary>
    private List<NetCmdBase?> ReadAll()
    {
        // Sends one more command, which marks the end.
        Role.RoleInfo.ResetSceneInfo();
        var all = new List<NetCmdBase?>();
        while (Next() is not CL_Cmd_ResetRoleInfo and var sent)
            all.Add(sent);
        return all;
    }

    private NetCmdBase? Next()
    {
        if (m_Unread.TryDequeue(out var unread))
            return unread;
        // Skips heartbeats: they consist of 0xFF bytes, which no command begins with.
        var size = new byte[2];
        do Read(size);
        while (BitConverter.ToUInt16(size) == ushort.MaxValue);
        var frame = new byte[BitConverter.ToUInt16(size)];
        size.CopyTo(frame, 0);
        Read(frame.AsSpan(2));
        return NetCmdHelper.ByteToCmd(frame, 0, frame.Length);
    }

    private void Read(Span<byte> to)
    {
        while (!to.IsEmpty)
        {
            var count = m_Link.Receive(to);
            Assert.True(count > 0, "The client has closed its link.");
            to = to[count..];
        }
    }
}
