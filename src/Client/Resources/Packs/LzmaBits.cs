using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Dorvane.Client.Config;

namespace Dorvane.Client.Resources.Packs;

/// <summary>
/// Reads the single decisions of a packed stream; the chance of each adapts. Pictures and sounds hardly shrink and are told bit by bit, so the loop that reads
/// a whole byte decides the speed: it does without branches.
/// </summary>
internal sealed class LzmaBits
{
    private const int Steps = 11;
    private const int Adapts = 5;
    private const uint Renew = 1 << 24;

    private readonly byte[] m_Input;
    private int m_At;
    private uint m_Range = uint.MaxValue;
    private uint m_Code;

    public LzmaBits(byte[] input, int at)
    {
        if (input.Length - at < 5 || input[at] != 0)
            throw Broken();
        m_Input = input;
        m_Code = BinaryPrimitives.ReadUInt32BigEndian(input.AsSpan(at + 1));
        m_At = at + 5;
    }

    /// <summary>So many chances, all even.</summary>
    public static ushort[] Even(int count)
    {
        var chances = new ushort[count];
        Array.Fill(chances, (ushort)(1 << Steps - 1));
        return chances;
    }

    public static InvalidDataException Broken() => new("This is no sound packed stream.");

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool Bit(ref ushort chance)
    {
        var (range, code) = (m_Range, m_Code);
        uint was = chance;
        var bound = (range >> Steps) * was;
        var isSet = code >= bound;
        if (isSet)
        {
            range -= bound;
            code -= bound;
            chance = (ushort)(was - (was >> Adapts));
        }
        else
        {
            range = bound;
            chance = (ushort)(was + ((1 << Steps) - was >> Adapts));
        }
        Keep(range, code);
        return isSet;
    }

    /// <summary>A number of so many bits, the highest first.</summary>
    public int Number(Span<ushort> chances, int bits)
    {
        var number = 1;
        for (var i = 0; i < bits; i++)
            number = number << 1 | (Bit(ref chances[number]) ? 1 : 0);
        return number - (1 << bits);
    }

    /// <summary>A number of so many bits, the lowest first.</summary>
    public int NumberFromLowest(Span<ushort> chances, int bits)
    {
        var (number, place) = (0, 1);
        for (var i = 0; i < bits; i++)
        {
            var bit = Bit(ref chances[place]) ? 1 : 0;
            place = place << 1 | bit;
            number |= bit << i;
        }
        return number;
    }

    /// <summary>Bits that follow no habit.</summary>
    public int Plain(int bits)
    {
        var number = 0u;
        for (; bits > 0; bits--)
        {
            var range = m_Range >> 1;
            var code = m_Code - range;
            // All ones where the bit is 0.
            var zero = (uint)((int)code >> 31);
            number = (number << 1) + zero + 1;
            Keep(range, code + (range & zero));
        }
        return (int)number;
    }

    /// <summary>A byte that follows its own habits only.</summary>
    public byte Byte(Span<ushort> chances)
    {
        // No byte takes more than 8: only the last few of the stream are read with care.
        if (m_Input.Length - m_At < 8)
            return (byte)Number(chances, 8);

        var (at, range, code) = (m_At, m_Range, m_Code);
        ref var input = ref MemoryMarshal.GetArrayDataReference(m_Input);
        ref var first = ref chances[..0x100][0];
        nuint number = 1;
        do
        {
            ref var chance = ref Unsafe.Add(ref first, number);
            uint was = chance;
            var bound = (range >> Steps) * was;
            var zero = (uint)((long)code - bound >> 63);
            var rest = range - bound;
            range = rest ^ (rest ^ bound) & zero;
            code -= bound & ~zero;
            number = number + number + 1 + (nuint)(nint)(int)zero;
            chance = (ushort)(was - ((int)(was + (zero & unchecked((uint)((1 << Adapts) - 1 - (1 << Steps))))) >> Adapts));
            if (range < Renew)
            {
                range <<= 8;
                code = code << 8 | Unsafe.Add(ref input, at++);
            }
        }
        while (number < 0x100);
        (m_At, m_Range, m_Code) = (at, range, code);
        return (byte)number;
    }

    /// <summary>A byte after a repetition: its chances depend on the byte that would have continued it, as long as both agree.</summary>
    public byte ByteAfter(int expected, Span<ushort> chances)
    {
        var number = 1;
        for (var agrees = true; number < 0x100;)
        {
            expected <<= 1;
            var wanted = expected >> 8 & 1;
            var bit = Bit(ref chances[(agrees ? 1 + wanted << 8 : 0) + number]) ? 1 : 0;
            number = number << 1 | bit;
            agrees &= wanted == bit;
        }
        return (byte)number;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private void Keep(uint range, uint code)
    {
        if (range < Renew)
        {
            if ((uint)m_At >= (uint)m_Input.Length)
                throw Broken();
            range <<= 8;
            code = code << 8 | m_Input[m_At++];
        }
        (m_Range, m_Code) = (range, code);
    }
}
