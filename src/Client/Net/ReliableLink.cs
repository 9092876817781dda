using System.Buffers.Binary;

namespace Dorvane.Client.Net;

/// <summary>
/// Commands over datagrams that may get lost, doubled or overtaken: numbered, answered, one on its way at a time and sent again until the hall has it.
/// The frames that takeFrame gives leave HeaderSize bytes free at their start.
/// </summary>
public sealed class ReliableLink(INetHandler handler, Func<byte[]?> takeFrame, uint now) : DatagramLink(now)
{
    public const int HeaderSize = 8;

    private const uint ResendTime = 35;

    // An answer that went out alone is repeated as the keep-alive from then on.
    private readonly byte[] m_Heartbeat = [.. LinkWords.KeepAlive];

    private byte[]? m_SendBuff;
    private uint m_SendID = 1;
    private uint m_SendCmdTick;
    private uint m_RecvID = 1;
    private bool m_SendBackID;

    public override ReadOnlySpan<byte> Next(uint now)
    {
        if (m_SendBuff is null && takeFrame() is { } frame)
        {
            m_SendBuff = frame;
            m_SendCmdTick = now - ResendTime - 1;
            BinaryPrimitives.WriteUInt32LittleEndian(frame.AsSpan(4), ++m_SendID);
        }

        if (m_SendBuff is not null)
            return m_SendBackID || now - m_SendCmdTick > ResendTime ? WithAnswer(m_SendBuff) : default;
        if (m_SendBackID)
            return WithAnswer(m_Heartbeat);
        return now - SendTick > LinkWords.KeepAliveTime ? m_Heartbeat : default;
    }

    public override void Sent(int count, uint now)
    {
        base.Sent(count, now);
        m_SendCmdTick = now;
        m_SendBackID = false;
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
            // Without an answer it comes again, when there is room.
            if (!handler.HasSpace)
                return;
            m_RecvID = id;
            handler.Handle(Buff, at, size);
        }
        m_SendBackID = true;
    }

    private ReadOnlySpan<byte> WithAnswer(byte[] datagram)
    {
        BinaryPrimitives.WriteUInt32LittleEndian(datagram, m_RecvID | LinkWords.Answer);
        return datagram;
    }
}
