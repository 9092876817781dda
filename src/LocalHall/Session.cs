using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall;

/// <summary>One link of one client, to the log-on server or to the hall. Used on the hall's thread only.</summary>
public sealed class Session(Hall hall) : INetHandler
{
    // A datagram holds the command's number, too.
    private const int MostBytes = DatagramLink.MaxSize - 4;

    /// <summary>Whoever lets so many answers wait reads none of them.</summary>
    private const int MostWaiting = 4096, MostOfStranger = 64;

    /// <summary>How many commands are heard at a time. Clients have one on its way.</summary>
    private const int OfPlayer = 8, OfStranger = 2;

    /// <summary>Whoever talks to somebody with so much to read isn't heard the next times. People's own pauses are longer.</summary>
    private const int MuchToRead = 64, Pause = 5;

    private readonly Queue<byte[]> m_Outgoing = [];
    private int m_Room = OfStranger;

    /// <summary>Who plays here; 0 until the log-on is accepted.</summary>
    public uint UserID { get; set; }

    public bool IsClosed { get; private set; }

    bool INetHandler.HasSpace => m_Room > 0 && !IsClosed;

    public void Send(NetCmdType id, NetCmdBase cmd)
    {
        cmd.SetCmdType(id);
        if (NetCmdMapping.GetTypeInfo(id) is not { } type || type.StructType != cmd.GetType() ||
            NetCmdHelper.CmdToBytes(new SendCmdPack(cmd, type.TypeHashCode), 0) is not { Length: <= MostBytes } frame)
            throw new ArgumentException($"{id} can't be sent.");
        hall.Post(this, frame);
    }

    /// <summary>More of its commands are heard. Whoever sends them without end must not keep the hall for himself.</summary>
    internal void BeginPass() => m_Room = m_Room < 0 ? m_Room + 1 : UserID == 0 ? OfStranger : OfPlayer;

    /// <summary>Hangs up at once; what was not sent yet is lost.</summary>
    public void Close() => IsClosed = true;

    /// <summary>What goes out next; null when nothing does.</summary>
    public byte[]? TakeFrame() => m_Outgoing.TryDequeue(out var frame) ? frame : null;

    internal void Take(byte[] frame)
    {
        if (m_Outgoing.Count > MuchToRead && hall.Speaker is { } speaker)
            speaker.m_Room = -Pause;
        if (m_Outgoing.Count < (UserID == 0 ? MostOfStranger : MostWaiting))
            m_Outgoing.Enqueue(frame);
        else
            Close();
    }

    bool INetHandler.Handle(byte[] data, int offset, int length)
    {
        m_Room--;
        hall.Speaker = this;
        var isCommand = hall.Answer(this, NetCmdHelper.ByteToCmd(data, offset, length, hall.Log));
        hall.Speaker = null;
        if (!isCommand)
            Close();
        return isCommand;
    }

    void INetHandler.StateChanged(NetState state)
    {
    }
}
