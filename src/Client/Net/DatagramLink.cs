using System.Buffers.Binary;

namespace Dorvane.Client.Net;

/// <summary>
/// Reads the datagrams of a UDP connection. Each contains any number of keep-alive markers, acknowledgements and
/// numbered commands. Client and hall process these differently, in their subclasses.
/// </summary>
public abstract class DatagramLink(uint now) : ILinkState
{
    public const int MaxSize = 8192;

    protected byte[] Buff { get; } = new byte[MaxSize];

    protected uint SendTick { get; private set; } = now;

    protected uint RecvTick { get; private set; } = now;

    public Span<byte> Room => Buff;

    public bool Receive(int count, uint now)
    {
        if (count > 0)
            RecvTick = now;

        var offset = 0;
        while (offset < count)
        {
            if (count - offset < 4)
                return false;
            var word = BinaryPrimitives.ReadUInt32LittleEndian(Buff.AsSpan(offset));
            offset += 4;

            if (LinkWords.IsKeepAlive(word))
                continue;
            if ((word & LinkWords.Answer) != 0)
            {
                TakeAnswer(word & ~LinkWords.Answer);
                continue;
            }

            // Any other word is the number of the command that follows. The command begins with its size.
            if (count - offset < 2)
                return false;
            var size = BinaryPrimitives.ReadUInt16LittleEndian(Buff.AsSpan(offset));
            if (count - offset < size)
                return false;
            TakeCommand(word, offset, size);
            offset += size;
        }
        return true;
    }

    public bool IsSilent(uint now) => now - RecvTick > LinkWords.SilenceLimit;

    public abstract ReadOnlySpan<byte> Next(uint now);

    public virtual void Sent(int count, uint now) => SendTick = now;

    /// <summary>Called when the other side acknowledges the command with this number.</summary>
    protected abstract void TakeAnswer(uint id);

    protected abstract void TakeCommand(uint id, int at, int size);
}
