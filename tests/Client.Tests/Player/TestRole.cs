using System.Net;
using System.Net.Sockets;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.Client.Player;

namespace Dorvane.Client.Tests.Player;

/// <summary>A player who is logged on, and the servers' end of his link.</summary>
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

    /// <summary>The text that shows for a moment, if one does.</summary>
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

    /// <summary>The question or message that waits for an answer.</summary>
    public string Box
    {
        get
        {
            Client.Step();
            return string.Join('|', Client.Player.Texts("Inner_MessageWind/Box"));
        }
    }

    /// <summary>Hands the client a command as its link does.</summary>
    public void Receive<T>(NetCmdType id, T cmd) where T : NetCmdBase
    {
        cmd.SetCmdType(id);
        NetServices.Instance.FinalHandler!.Handle(new() { cmd = cmd, tick = Utility.GetTickCount() });
    }

    /// <summary>Says several things in one breath, over the link.</summary>
    public void Say(params IEnumerable<byte[]> frames) => m_Link.Send([.. frames.SelectMany(static frame => frame)]);

    /// <summary>The hall has nothing to say, but is still there: to be told every few seconds.</summary>
    public void KeepLink()
    {
        m_Link.Send([0xFF, 0xFF, 0xFF, 0xFF]);
        // The client's link has a thread of its own, which must read it before more of the test's time passes.
        Thread.Sleep(5);
    }

    /// <summary>The next command that the client has sent.</summary>
    public T Sent<T>() where T : NetCmdBase => Assert.IsType<T>(Next());

    /// <summary>The next command of a kind, past all that the lobby asks for by itself.</summary>
    public T FindSent<T>() where T : NetCmdBase
    {
        while (true)
            if (Next() is T found)
                return found;
    }

    /// <summary>How many of a kind the client has sent since it was asked last.</summary>
    public int CountSent<T>() where T : NetCmdBase
    {
        // What goes out last comes in last.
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
        // A link that has been quiet for a moment tells that it lives, with bits that no size has.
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
