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

    public TestRole(tagRoleInfo? record = null)
    {
        Client = new TestClient().ToLogOn();
        m_Hall.Start();
        Assert.True(NetServices.Instance.Connect(true, "127.0.0.1", (ushort)((IPEndPoint)m_Hall.LocalEndpoint).Port, 0, 0));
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
    public void Receive<T>(NetCmdType id, T cmd) where T : NetCmdBase
    {
        cmd.SetCmdType(id);
        NetServices.Instance.FinalHandler!.Handle(new() { cmd = cmd, tick = Utility.GetTickCount() });
    }

    /// <summary>Sends several commands from the server to the client at once, over the real connection.</summary>
    public void Say(params IEnumerable<byte[]> frames) => m_Link.Send([.. frames.SelectMany(static frame => frame)]);

    /// <summary>Sends a heartbeat. Tests that run for more than a few seconds need it to keep the connection alive.</summary>
    public void KeepLink()
    {
        m_Link.Send([0xFF, 0xFF, 0xFF, 0xFF]);
        // The client reads the connection on another thread, which has to receive the heartbeat before the test's clock goes on.
        Thread.Sleep(5);
    }

    /// <summary>The next command that the client has sent. It must be of type T.</summary>
    public T Sent<T>() where T : NetCmdBase => Assert.IsType<T>(Next());

    /// <summary>The next command of type T that the client has sent. Skips others, such as those that the lobby sends on its own.</summary>
    public T FindSent<T>() where T : NetCmdBase
    {
        while (true)
            if (Next() is T found)
                return found;
    }

    /// <summary>How many commands of type T the client has sent since the last one that the test has read.</summary>
    public int CountSent<T>() where T : NetCmdBase
    {
        // Sends one more command, which marks the end of those to count.
        Role.RoleInfo.ResetSceneInfo();
        var count = 0;
        while (Next() is not CL_Cmd_ResetRoleInfo and var sent)
            count += sent is T ? 1 : 0;
        return count;
    }

    public void Dispose()
    {
        Client.Dispose();
        m_Link.Dispose();
        m_Hall.Dispose();
    }

    private NetCmdBase? Next()
    {
        // Skips heartbeats: they consist of 0xFF bytes, which no command begins with.
        var size = new byte[2];
        do
            Read(size);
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
