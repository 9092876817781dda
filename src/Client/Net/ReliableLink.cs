using System.Buffers.Binary;

namespace Dorvane.Client.Net;

/// <summary>
/// The client's side of a UDP connection. Datagrams can be lost, duplicated or reordered, so commands are numbered, and
/// each one is repeated until the hall acknowledges it; only then is the next one sent. Frames from takeFrame must
/// begin with <see cref="HeaderSize"/> unused bytes.
/// </summary>
public sealed class ReliableLink(INetHandler handler, Func<byte[]?> takeFrame, uint now) : DatagramLink(now)
{
    public const int HeaderSize = 8;

    private const uint ResendTime = 35;

    // The datagram to send while no command is waiting. It begins as a keep-alive marker. An acknowledgement without a
    // command is written into it, and is then repeated as the keep-alive.
    private readonly byte[] m_Heartbeat = [.. LinkWords.KeepAlive];

    /// <summary>The command that the hall hasn't acknowledged yet; null if there is none.</summary>
    private byte[]? m_SendBuff;
    private uint m_SendID = 1;
    private uint m_SendCmdTick;
    private uint m_RecvID = 1;

    /// <summary>True if the last command from the hall still has to be acknowledged.</summary>
    private bool m_OwesAnswer;

    public override ReadOnlySpan<byte> Next(uint now)
    {
        if (m_SendBuff is null)
            BeginNextCommand(now);

        if (m_SendBuff is not null)
        {
            // If an acknowledgement is owed, the command is repeated early, since its datagram carries that, too.
            var isDue = m_OwesAnswer || now - m_SendCmdTick > ResendTime;
            return isDue ? WithAnswer(m_SendBuff) : default;
        }
        if (m_OwesAnswer)
            return WithAnswer(m_Heartbeat);
        return now - SendTick > LinkWords.KeepAliveTime ? m_Heartbeat : default;
    }

    public override void Sent(int count, uint now)
    {
        base.Sent(count, now);
        m_SendCmdTick = now;
        m_OwesAnswer = false;
    }

    protected override void TakeAnswer(uint id)
    {
        if (id == m_SendID)
            m_SendBuff = null;
    }

    protected override void TakeCommand(uint id, int at, int size)
    {
        if (id == m_RecvID + 1)
        {
            // Doesn't acknowledge the command, so the hall sends it again later, when there may be space for it.
            if (!handler.HasSpace)
                return;
            m_RecvID = id;
            handler.Handle(Buff, at, size);
        }
        m_OwesAnswer = true;
    }

    /// <summary>Takes the next command from the queue, if there is one, and numbers it.</summary>
    private void BeginNextCommand(uint now)
    {
        if (takeFrame() is not { } frame)
            return;
        m_SendBuff = frame;
        // So long ago that the command is sent at once.
        m_SendCmdTick = now - ResendTime - 1;
        m_SendID++;
        BinaryPrimitives.WriteUInt32LittleEndian(frame.AsSpan(4), m_SendID);
    }

    private ReadOnlySpan<byte> WithAnswer(byte[] datagram)
    {
        BinaryPrimitives.WriteUInt32LittleEndian(datagram, m_RecvID | LinkWords.Answer);
        return datagram;
    }
}
