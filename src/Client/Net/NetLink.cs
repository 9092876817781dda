using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Net;

/// <summary>
/// One connection of <see cref="NetServices"/>, with the received commands that wait for the main thread. They are
/// discarded with the connection, so a state never gets commands from an earlier connection.
/// </summary>
internal sealed class NetLink : INetHandler
{
    private readonly SafeArray<NetCmdPack> m_CmdList = new(256);
    private readonly NetServices m_Services;

    public NetLink(NetServices services, bool bTCP)
    {
        m_Services = services;
        Client = bTCP ? new TCPClient(this) : new UDPClient(this, () => services.LogOff?.Invoke());
    }

    public INetClient Client { get; }

    public bool HasSpace => m_CmdList.HasSpace;

    public bool HasItem => m_CmdList.HasItem;

    public NetCmdPack GetItem() => m_CmdList.GetItem();

    public bool Handle(byte[] data, int offset, int length)
    {
        if (NetCmdHelper.ByteToCmd(data, offset, length) is not { } cmd)
        {
            // A command begins with its length, and its ID follows: two bytes each.
            byte sub = 0;
            byte main = 0;
            if (length >= 4)
            {
                sub = data[offset + 2];
                main = data[offset + 3];
            }
            LogMgr.Log($"cmd_error:{main}:{sub}");
            m_Services.Fatal?.Invoke("cmd_error", sub);
            return false;
        }

        if (cmd.GetCmdType() != NetCmdType.CMD_HEARTBEAT)
            m_CmdList.AddItem(new NetCmdPack { cmd = cmd, tick = Utility.GetTickCount() });
        return true;
    }

    public void StateChanged(NetState state) => m_Services.StateChanged(this, state);
}
