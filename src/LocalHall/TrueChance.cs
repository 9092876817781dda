using System.Buffers.Binary;
using System.Security.Cryptography;

namespace Dorvane.LocalHall;

/// <summary>
/// Random numbers that can't be predicted, even by somebody who has seen thousands of them. Not thread-safe.
/// </summary>
/// <param name="secret">The same secret gives the same numbers each time, and only somebody who knows it can predict
/// them. Null for the system's random numbers.</param>
internal sealed class TrueChance(byte[]? secret = null) : Random
{
    private readonly byte[] m_Drawn = new byte[1024];

    /// <summary>Number of used bytes in <see cref="m_Drawn"/>: at first all, so that new ones are drawn.</summary>
    private int m_UsedBytes = 1024;

    /// <summary>With a secret: how many blocks of bytes were made from it. Each is a digest of its number.</summary>
    private int m_BlockCount;

    public override int Next() => Next(int.MaxValue);

    public override int Next(int maxValue) => Next(0, maxValue);

    public override int Next(int minValue, int maxValue) => (int)NextInt64(minValue, maxValue);

    public override long NextInt64() => NextInt64(long.MaxValue);

    public override long NextInt64(long maxValue) => NextInt64(0, maxValue);

    public override long NextInt64(long minValue, long maxValue)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan(minValue, maxValue);
        var range = (ulong)(maxValue - minValue);
        if (range <= 1)
            return minValue;
        // Values past the last whole multiple of the range are drawn again: they would make the first numbers of the
        // range more likely.
        var end = ulong.MaxValue - (ulong.MaxValue % range);
        ulong drawn;
        do drawn = Draw();
        while (drawn >= end);
        return minValue + (long)(drawn % range);
    }

    // A double has 53 bits of precision, a float 24: these are the upper ones of the 64 that were drawn.
    public override double NextDouble() => (Draw() >> 11) * (1.0 / (1ul << 53));

    public override float NextSingle() => (Draw() >> 40) * (1.0f / (1u << 24));

    public override void NextBytes(byte[] buffer) => NextBytes(buffer.AsSpan());

    public override void NextBytes(Span<byte> buffer)
    {
        foreach (ref var part in buffer)
            part = (byte)Draw();
    }

    protected override double Sample() => NextDouble();

    private ulong Draw()
    {
        if (m_UsedBytes == m_Drawn.Length)
        {
            Fill();
            m_UsedBytes = 0;
        }
        var drawn = BinaryPrimitives.ReadUInt64LittleEndian(m_Drawn.AsSpan(m_UsedBytes));
        m_UsedBytes += sizeof(ulong);
        return drawn;
    }

    private void Fill()
    {
        if (secret is null)
            RandomNumberGenerator.Fill(m_Drawn);
        else
            for (var offset = 0; offset < m_Drawn.Length; offset += HMACSHA512.HashSizeInBytes)
            {
                var blockNumber = BitConverter.GetBytes(m_BlockCount);
                HMACSHA512.HashData(secret, blockNumber, m_Drawn.AsSpan(offset));
                m_BlockCount++;
            }
    }
}
