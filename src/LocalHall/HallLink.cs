using System.Buffers.Binary;
using Dorvane.Client.Net;

namespace Dorvane.LocalHall;

/// <summary>
/// The hall's side of a UDP connection to one client. Unlike the client, it sends further commands before the first
/// ones are acknowledged. It acknowledges each command of the client by its number.
/// </summary>
public sealed class HallLink(INetHandler handler, Func<byte[]?> takeFrame, uint now) : DatagramLink(now)
{
    /// <summary>
    /// Commands that may be sent before the client acknowledges them: as many as the client can store between two of
    /// its frames. A busy table sends thirty a second, so with a much lower limit a client whose acknowledgements take
    /// two seconds would fall further and further behind.
    /// </summary>
    private const int MostAhead = 255;

    // Acknowledgements in one datagram. A client never waits for more, but one that keeps repeating old commands could
    // fill the datagram with them.
    private const int MostAnswers = 255;
    private const int UsualSize = 1200;
    private const uint ResendTime = 50;

    private readonly byte[] m_Datagram = new byte[MaxSize];

    /// <summary>Numbers of the client's commands that the next datagram acknowledges.</summary>
    private readonly List<uint> m_Acknowledgements = [];

    /// <summary>Number of the client's last command that was handled.</summary>
    private uint m_HandledID = 1;

    /// <summary>The hall's commands that the client hasn't acknowledged yet.</summary>
    private readonly List<byte[]> m_Unanswered = [];

    /// <summary>Number of the first command in <see cref="m_Unanswered"/>. The others follow without a gap.</summary>
    private uint m_FirstID = 2;

    /// <summary>How many of <see cref="m_Unanswered"/> were sent; 0 to send all of them again.</summary>
    private int m_Sent;

    /// <summary>What <see cref="m_Sent"/> becomes when the datagram that was built last has been sent.</summary>
    private int m_SentWithDatagram;
    private uint m_ResendTick;

    /// <summary>
    /// Builds the next datagram; empty if there is nothing to send. Its acknowledgements and commands count as sent
    /// only when <see cref="Sent"/> is called.
    /// </summary>
    public override ReadOnlySpan<byte> Next(uint now)
    {
        TakeFrames();
        // The client has acknowledged nothing for a while.
        var mustResend = now - m_ResendTick > ResendTime;
        if (mustResend)
            m_Sent = 0;

        var size = WriteAcknowledgements();
        size = WriteCommands(size);
        var isIdle = size == 0;
        if (isIdle && now - SendTick > LinkWords.KeepAliveTime)
            size = WriteWord(ConstValue.HEARBEAT_ID, offset: 0);
        return m_Datagram.AsSpan(0, size);
    }

    public override void Sent(int count, uint now)
    {
        base.Sent(count, now);
        m_Acknowledgements.Clear();
        if (m_Sent == 0)
            m_ResendTick = now;
        m_Sent = m_SentWithDatagram;
    }

    protected override void TakeAnswer(uint id)
    {
        // An acknowledgement is valid for all earlier commands, too.
        while (m_Unanswered.Count > 0 && id >= m_FirstID)
        {
            m_Unanswered.RemoveAt(0);
            m_FirstID++;
            m_Sent = Math.Max(0, m_Sent - 1);
            m_ResendTick = RecvTick;
        }
    }

    protected override void TakeCommand(uint id, int at, int size)
    {
        // The client repeats a command until it is acknowledged, so one that is ignored here comes again.
        var isNew = id > m_HandledID;
        var isEarlierMissing = id > m_HandledID + 1;
        if (isEarlierMissing || m_Acknowledgements.Count == MostAnswers)
            return;
        if (isNew && !handler.HasSpace)
            return;
        m_Acknowledgements.Add(id);
        if (!isNew)
            return;
        m_HandledID = id;
        handler.Handle(Buff, at, size);
    }

    /// <summary>Takes the next commands to send, as long as there are any and the client may get more.</summary>
    private void TakeFrames()
    {
        while (m_Unanswered.Count < MostAhead)
        {
            var frame = takeFrame();
            if (frame is null)
                return;
            m_Unanswered.Add(frame);
        }
    }

    /// <summary>Begins the datagram with all acknowledgements, and returns the offset after them.</summary>
    private int WriteAcknowledgements()
    {
        var offset = 0;
        foreach (var id in m_Acknowledgements)
            offset = WriteWord(LinkWords.Answer | id, offset);
        return offset;
    }

    /// <summary>
    /// Adds as many of the next commands as the datagram has room for, and returns the offset after them.
    /// </summary>
    private int WriteCommands(int offset)
    {
        var index = m_Sent;
        while (index < m_Unanswered.Count)
        {
            var frame = m_Unanswered[index];
            var end = offset + sizeof(uint) + frame.Length;
            // A command that is longer than the usual datagram gets one of its own.
            var isDatagramEmpty = offset == 0;
            if (!isDatagramEmpty && end > UsualSize)
                break;
            offset = WriteWord(m_FirstID + (uint)index, offset);
            frame.CopyTo(m_Datagram, offset);
            offset = end;
            index++;
        }
        m_SentWithDatagram = index;
        return offset;
    }

    /// <summary>Writes a word into the datagram, and returns the offset after it.</summary>
    private int WriteWord(uint word, int offset)
    {
        BinaryPrimitives.WriteUInt32LittleEndian(m_Datagram.AsSpan(offset), word);
        return offset + sizeof(uint);
    }
}
