using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall;

namespace Dorvane.Client.Tests;

/// <summary>A simulated client of a test hall: sends commands, and records those that it receives.</summary>
internal sealed class HallGuest(TestHall hall, string name)
{
    private readonly Session m_Link = new(hall.Hall);
    private readonly List<NetCmdBase> m_Heard = [];

    /// <summary>The player's data in the hall.</summary>
    public LocalHall.Player Player => hall.Hall.Accounts.Find(name)!;

    public string WebToken { get; private set; } = "";

    /// <summary>Received commands that the test hasn't taken yet, the oldest first.</summary>
    public List<NetCmdBase> Heard
    {
        get
        {
            while (m_Link.TakeFrame() is { } frame)
            {
                m_Heard.Add(NetCmdHelper.ByteToCmd(frame, 0, frame.Length)!);
                if (m_Heard[^1] is LC_Pkt_WebToken token)
                    WebToken = token.szWebToken;
            }
            return m_Heard;
        }
    }

    public void Send(NetCmdType id, NetCmdBase cmd)
    {
        cmd.SetCmdType(id);
        var frame = NetCmdHelper.CmdToBytes(new SendCmdPack(cmd, NetCmdMapping.GetTypeInfo(id)!.TypeHashCode), 0)!;
        hall.Step(0);
        ((INetHandler)m_Link).Handle(frame, 0, frame.Length);
    }

    /// <summary>
    /// Returns the next command of a type, and removes it from <see cref="Heard"/>. The test fails if there is none.
    /// </summary>
    public T Hear<T>()
        where T : NetCmdBase
    {
        var cmd = Heard.OfType<T>().FirstOrDefault();
        Assert.True(
            cmd is not null,
            $"No {typeof(T).Name} came, but {string.Join(", ", Heard)}. {string.Join('\n', hall.Host.Lines.TakeLast(3))}"
        );
        Heard.Remove(cmd);
        return cmd;
    }

    /// <summary>Sends a request and returns the hall's reply. All commands received before are dropped.</summary>
    public T Ask<T>(NetCmdType id, NetCmdBase cmd)
        where T : NetCmdBase
    {
        Heard.Clear();
        Send(id, cmd);
        return Hear<T>();
    }

    /// <summary>Breaks the connection.</summary>
    public void HangUp() => hall.Hall.Leave(m_Link);

    /// <summary>Reconnects the player on a new connection, by his current key.</summary>
    public HallGuest Return()
    {
        var back = new HallGuest(hall, name) { WebToken = WebToken };
        back.Send(
            NetCmdType.CMD_CL_ResetLogonGameServer,
            new CL_Cmd_ResetLogonGameServer { UserID = Player.ID, RandID = Player.Account.Key }
        );
        return back;
    }
}
