using System.Buffers.Binary;

namespace Dorvane.Client.Net;

/// <summary>
/// Protocol state of a TCP connection, used by client and server alike. Each command begins with its length; between
/// commands there may be keep-alive markers.
/// </summary>
public sealed class StreamLink(INetHandler handler, Func<byte[]?> takeFrame, uint now) : ILinkState
{
    public const int MaxFrame = 8192;

    /// <summary>
    /// If less than this is free at the end of the buffer, the bytes that aren't processed yet move to its beginning.
    /// </summary>
    private const int LeastRoom = 128;

    private static readonly byte[] m_KeepAlive = [.. LinkWords.KeepAlive];

    private readonly byte[] m_Buff = new byte[MaxFrame];
    private int m_Offset;
    private int m_RecvSize;
    private uint m_RecvTick = now;

    private byte[]? m_Sending;
    private int m_SentBytes;
    private uint m_SendTick = now;

    public Span<byte> Room
    {
        get
        {
            if (m_Buff.Length - m_Offset - m_RecvSize < LeastRoom)
            {
                m_Buff.AsSpan(m_Offset, m_RecvSize).CopyTo(m_Buff);
                m_Offset = 0;
            }
            return m_Buff.AsSpan(m_Offset + m_RecvSize);
        }
    }

    public bool Receive(int count, uint now)
    {
        m_RecvSize += count;
        // Doesn't count the time while the buffer is full as silence: nothing can be received then, whatever the other
        // side sends.
        if (count > 0 || Room.IsEmpty)
            m_RecvTick = now;

        const int markerSize = 4;
        while (m_RecvSize >= markerSize)
        {
            var unread = m_Buff.AsSpan(m_Offset, m_RecvSize);
            var isMarker = LinkWords.IsKeepAlive(BinaryPrimitives.ReadUInt32LittleEndian(unread));
            if (isMarker)
            {
                Skip(markerSize);
                continue;
            }

            // Anything else is a command, which begins with its size.
            var size = BinaryPrimitives.ReadUInt16LittleEndian(unread);
            if (size > MaxFrame)
                return false;
            // The command is handled later if it isn't complete yet, or if there is no space for it.
            if (size > m_RecvSize || !handler.HasSpace)
                return true;
            if (!handler.Handle(m_Buff, m_Offset, size))
                return false;
            Skip(size);
        }
        return true;
    }

    public bool IsSilent(uint now) => now - m_RecvTick > LinkWords.SilenceLimit;

    public ReadOnlySpan<byte> Next(uint now)
    {
        if (m_Sending is null)
        {
            m_Sending = takeFrame();
            m_SentBytes = 0;
            if (m_Sending is null && now - m_SendTick > LinkWords.KeepAliveTime)
                m_Sending = m_KeepAlive;
        }
        return m_Sending.AsSpan(m_SentBytes);
    }

    public void Sent(int count, uint now)
    {
        m_SendTick = now;
        m_SentBytes += count;
        if (m_SentBytes == m_Sending?.Length)
            m_Sending = null;
    }

    /// <summary>Moves on in the buffer, past bytes that have been processed.</summary>
    private void Skip(int count)
    {
        m_Offset += count;
        m_RecvSize -= count;
    }
}
