using Dorvane.Client.Net;
using Dorvane.Client.Net.Commands;

namespace Dorvane.LocalHall;

/// <summary>One client's connection to the log-on server or to the hall. Used on the hall's thread only.</summary>
public sealed class Session(Hall hall) : INetHandler
{
    // The largest frame that fits into a datagram, which also contains the command's number, of 4 bytes.
    private const int MostBytes = DatagramLink.MaxSize - 4;

    /// <summary>
    /// Frames that may wait to be sent, to a player and to a client that hasn't logged on. With more, the connection is
    /// closed: that client doesn't read them.
    /// </summary>
    private const int MostWaiting = 4096;
    private const int MostOfStranger = 64;

    /// <summary>
    /// Commands that are accepted after each <see cref="AllowCommands"/>, from a player and from a client that hasn't
    /// logged on. Clients have only one in transit at a time.
    /// </summary>
    private const int OfPlayer = 8;
    private const int OfStranger = 2;

    /// <summary>
    /// If a client's command sends something to somebody who has more than MuchToRead frames waiting, the client's next
    /// commands are not accepted until <see cref="AllowCommands"/> has been called more than Pause times. People wait
    /// longer than that between their commands anyway.
    /// </summary>
    private const int MuchToRead = 64;
    private const int Pause = 5;

    private readonly Queue<byte[]> m_Outgoing = [];

    /// <summary>
    /// Number of further commands that are accepted; if negative, how many calls of <see cref="AllowCommands"/> the
    /// client still has to wait.
    /// </summary>
    private int m_Room = OfStranger;

    /// <summary>
    /// ID of the player who uses this connection; 0 before he enters the hall on it, and after he has entered on
    /// another one.
    /// </summary>
    public uint UserID { get; set; }

    public bool IsClosed { get; private set; }

    bool INetHandler.HasSpace => m_Room > 0 && !IsClosed;

    public void Send(NetCmdType id, NetCmdBase cmd)
    {
        cmd.SetCmdType(id);
        var type = NetCmdMapping.GetTypeInfo(id);
        if (type is null || type.StructType != cmd.GetType())
            throw new ArgumentException($"{id} can't be sent.");

        var pack = new SendCmdPack(cmd, type.TypeHashCode);
        var frame = NetCmdHelper.CmdToBytes(pack, 0);
        if (frame is null || frame.Length > MostBytes)
            throw new ArgumentException($"{id} can't be sent.");
        hall.Post(this, frame);
    }

    /// <summary>
    /// Lets the client send its next few commands. Called at regular intervals; the number is limited, so that one
    /// client can't keep the hall busy.
    /// </summary>
    internal void AllowCommands()
    {
        var isPaused = m_Room < 0;
        if (isPaused)
            m_Room++;
        else
            m_Room = UserID == 0 ? OfStranger : OfPlayer;
    }

    /// <summary>Closes the connection. What has not been sent yet is lost.</summary>
    public void Close() => IsClosed = true;

    /// <summary>Removes and returns the next frame to send; null if there is none.</summary>
    public byte[]? TakeFrame() => m_Outgoing.TryDequeue(out var frame) ? frame : null;

    /// <summary>Adds a frame to those that wait to be sent. Closes the connection if there are too many.</summary>
    internal void Enqueue(byte[] frame)
    {
        // Pauses the client whose command has caused this frame.
        if (m_Outgoing.Count > MuchToRead && hall.Speaker is { } speaker)
            speaker.m_Room = -Pause;
        var most = UserID == 0 ? MostOfStranger : MostWaiting;
        if (m_Outgoing.Count < most)
            m_Outgoing.Enqueue(frame);
        else
            Close();
    }

    bool INetHandler.Handle(byte[] data, int offset, int length)
    {
        m_Room--;
        hall.Speaker = this;
        var cmd = NetCmdHelper.ByteToCmd(data, offset, length, hall.Log);
        var isCommand = hall.Answer(this, cmd);
        hall.Speaker = null;
        if (!isCommand)
            Close();
        return isCommand;
    }

    void INetHandler.StateChanged(NetState state) { }
}
