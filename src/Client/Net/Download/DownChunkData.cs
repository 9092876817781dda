using System.Buffers.Binary;

namespace Dorvane.Client.Net.Download;

/// <summary>
/// One range of a file, and the protocol that downloads it: the client sends a request, the server replies with 4-byte
/// status values (queue position, file count, size) and then sends exactly the announced number of bytes. If the
/// connection breaks, <see cref="ChunkPlan"/> keeps the received bytes and requests only the rest.
/// </summary>
public sealed class DownChunkData(DownloadData download, RecvFileDataFlag file, int offset, int length) : ILinkState
{
    private const uint ConnectMilliseconds = 3000;
    private const uint IdleMilliseconds = 30_000;

    /// <summary>
    /// Size limit for files whose size isn't known in advance, such as version files, lists and avatars.
    /// </summary>
    internal const int MostBytes = 2 * 1024 * 1024;

    // The server's status values. The highest bits are the kind, and the others contain the value. A heartbeat is
    // always the same number.
    private const uint Heartbeat = 0xEFFFFFFF;
    private const uint SizeWords = 0xF0000000;
    private const uint CountWords = 0xC0000000;
    private const uint QueueWords = 0x80000000;

    private readonly bool m_IsWholeFile = length == 0;
    private readonly byte[] m_Word = new byte[4];
    private int m_WordSize;
    private byte[] m_Request = [];
    private int m_Sent;
    private uint m_BeginTick;
    private uint m_RecvTick;

    public ChunkState State { get; private set; }

    public RecvFileDataFlag File { get; } = file;

    public int Offset { get; } = offset;

    /// <summary>Number of bytes; 0 requests the whole file, until the server has sent its size.</summary>
    public int Length { get; private set; } = length;

    public int RecvSize { get; private set; }

    /// <summary>
    /// How many connections broke while they were receiving this range. Counted from 0 again once the range is
    /// requested scrambled.
    /// </summary>
    public int RetryCount { get; init; }

    /// <summary>Asks the server to scramble the bytes.</summary>
    public bool XOR { get; init; }

    public CheckServerIP? Server { get; private set; }

    /// <summary>
    /// The network (ISP) that the client belongs to, as the server sees it; null if the server hasn't sent it.
    /// </summary>
    public byte? ISP { get; private set; }

    public bool IsComplete => State == ChunkState.CHUNK_COMPLETION;

    public Span<byte> Room =>
        State switch
        {
            // Reads only one status value at a time, so that no byte of the file ends up in its buffer.
            ChunkState.CHUNK_RECV_SIZE => m_Word.AsSpan(m_WordSize),
            ChunkState.CHUNK_RECV_DATA => File.FileData.AsSpan(Offset + RecvSize, Length - RecvSize),
            _ => [],
        };

    public void Begin(byte[] request, CheckServerIP server, uint now)
    {
        m_Request = request;
        m_Sent = 0;
        m_WordSize = 0;
        Server = server;
        State = ChunkState.CHUNK_CONNECT;
        m_BeginTick = now;
        m_RecvTick = now;
        server.BeginUse();
    }

    public void Connected(uint now)
    {
        State = ChunkState.CHUNK_SEND_CMD;
        m_RecvTick = now;
    }

    public bool IsSilent(uint now)
    {
        var limit = State == ChunkState.CHUNK_CONNECT ? ConnectMilliseconds : IdleMilliseconds;
        return now - m_RecvTick >= limit;
    }

    /// <summary>
    /// True if the connection has just been opened and no data has arrived yet. A range that fails then is only given
    /// up later, so that the client doesn't ask again at once. Always false for a whole file, which is requested only
    /// once.
    /// </summary>
    public bool IsTooEarlyToFail(uint now) =>
        !m_IsWholeFile && RecvSize == 0 && now - m_BeginTick < ConnectMilliseconds;

    public ReadOnlySpan<byte> Next(uint now) => State == ChunkState.CHUNK_SEND_CMD ? m_Request.AsSpan(m_Sent) : [];

    public void Sent(int count, uint now)
    {
        m_Sent += count;
        if (m_Sent == m_Request.Length)
        {
            State = ChunkState.CHUNK_RECV_SIZE;
            m_RecvTick = now;
        }
    }

    /// <summary>
    /// Throws if the server sends invalid values. This ends the whole download, since another attempt wouldn't help.
    /// </summary>
    public bool Receive(int count, uint now)
    {
        if (count == 0)
            return true;
        m_RecvTick = now;
        if (State == ChunkState.CHUNK_RECV_SIZE)
            ReceiveWord(count);
        else
            ReceiveData(count);
        return true;
    }

    public void End()
    {
        download.LeaveQueue();
        Server?.EndUse(RecvSize > 0 || IsComplete);
    }

    /// <summary>
    /// Receives a part of a status value, and handles the value when it is complete. Its highest bits are its kind, so
    /// the kinds are compared from the greatest one down.
    /// </summary>
    private void ReceiveWord(int count)
    {
        m_WordSize += count;
        if (m_WordSize < m_Word.Length)
            return;
        m_WordSize = 0;
        var word = BinaryPrimitives.ReadUInt32LittleEndian(m_Word);
        switch (word)
        {
            case Heartbeat:
                break;
            case >= SizeWords:
                BeginData((int)(word & ~SizeWords));
                break;
            case >= CountWords:
                // Bits 28 and 29 are the client's network, the lowest byte is the number of files.
                ISP = (byte)((word >> 28) & 3);
                var fileCount = (byte)word;
                if (fileCount != 1)
                    throw new InvalidDataException($"File Count Error,ServerCount:{fileCount}, LocalCount:1");
                break;
            case >= QueueWords:
                download.Queue = word & ~QueueWords;
                break;
            default:
                throw new InvalidDataException($"未知的RecvSize数据:{word}");
        }
    }

    private void BeginData(int size)
    {
        var isSizeKnown = Length != 0;
        if (isSizeKnown)
        {
            if (size != Length)
                throw new InvalidDataException($"Recv FileSize Error:ServerSize:{size}, LocalSize:{Length}");
        }
        else
        {
            if (size > MostBytes)
                throw new InvalidDataException($"Recv FileSize Error:ServerSize:{size}");
            File.FileData = new byte[size];
        }
        Length = size;
        download.LeaveQueue();
        State = size == 0 ? ChunkState.CHUNK_COMPLETION : ChunkState.CHUNK_RECV_DATA;
    }

    private void ReceiveData(int count)
    {
        if (XOR)
            foreach (ref var part in File.FileData.AsSpan(Offset + RecvSize, count))
                part ^= ServerAgreement.ScrambleByte;
        RecvSize += count;
        download.DownloadBytes += (uint)count;
        if (RecvSize == Length)
            State = ChunkState.CHUNK_COMPLETION;
    }
}
