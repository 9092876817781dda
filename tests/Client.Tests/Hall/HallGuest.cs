using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;
using Dorvane.LocalHall;

namespace Dorvane.Client.Tests;

/// <summary>Somebody at a hall of the test: says what a client would, and notes all that he hears.</summary>
internal sealed class HallGuest(TestHall hall, string name)
{
    private readonly Session m_Link = new(hall.Hall);
    private readonly List<NetCmdBase> m_Heard = [];

    /// <summary>The hall's side of him.</summary>
    public LocalHall.Player Player => hall.Hall.Accounts.Find(name)!;

    public string WebToken { get; private set; } = "";

    /// <summary>Oldest first.</summary>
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

    /// <summary>The next command of a kind. It fails when there is none, and takes it from those heard.</summary>
    public T Hear<T>() where T : NetCmdBase
    {
        var cmd = Heard.OfType<T>().FirstOrDefault();
        Assert.True(cmd is not null, $"No {typeof(T).Name} came, but {string.Join(", ", Heard)}. {string.Join('\n', hall.Host.Lines.TakeLast(3))}");
        Heard.Remove(cmd);
        return cmd;
    }

    /// <summary>Says something, and takes the answer to it.</summary>
    public T Ask<T>(NetCmdType id, NetCmdBase cmd) where T : NetCmdBase
    {
        Heard.Clear();
        Send(id, cmd);
        return Hear<T>();
    }

    /// <summary>His link breaks.</summary>
    public void HangUp() => hall.Hall.Leave(m_Link);

    /// <summary>He comes back on a new one, with the key of the old.</summary>
    public HallGuest Return()
    {
        var back = new HallGuest(hall, name) { WebToken = WebToken };
        back.Send(NetCmdType.CMD_CL_ResetLogonGameServer, new CL_Cmd_ResetLogonGameServer { UserID = Player.ID, RandID = Player.Account.Key });
        return back;
    }
}
