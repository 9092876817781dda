/*
 * Turns a packed stream of known size back into its bytes. Decode loops over single decisions from
 * LzmaBits: either one byte follows, or Repetition reads a length and updates m_Back, and Repeat
 * copies that stretch from earlier in m_Window. The window collects output and is written out when
 * nearly full and at the end. Chances, m_State and m_Back carry over from step to step, so an
 * instance serves for one Decode call.
 */
using System.Buffers.Binary;
using Dorvane.Client.Config;
using Dorvane.Client.Scene;

namespace Dorvane.Client.Resources.Packs;

/// <summary>Unpacks a raw LZMA stream: bytes, and repetitions of what came before.</summary>
internal sealed class LzmaDecoder
{
    private const int MostDictionary = 1 << 26;
    private const int LongestRepetition = 273;
    private const int ByteChances = 0x300;

    private readonly LzmaBits m_Bits;
    private readonly int m_Size;
    private readonly int m_Dictionary;
    private readonly byte[] m_Window;

    private readonly int m_Context;
    private readonly int m_PlaceMask;
    private readonly int m_PhaseMask;

    private readonly ushort[] m_Bytes;
    private readonly ushort[] m_IsRepetition = LzmaBits.Even(12 << 4);
    private readonly ushort[] m_IsKnown = LzmaBits.Even(12);
    private readonly ushort[] m_IsOlder = LzmaBits.Even(12 * 3);
    private readonly ushort[] m_IsLong = LzmaBits.Even(12 << 4);
    private readonly ushort[] m_Slots = LzmaBits.Even(4 << 6);
    private readonly ushort[] m_Middle = LzmaBits.Even(14 << 5);
    private readonly ushort[] m_Lowest = LzmaBits.Even(1 << 4);
    private readonly LzmaLengths m_NewLengths = new();
    private readonly LzmaLengths m_KnownLengths = new();

    /// <summary>How far back the last four repetitions reached, the newest first.</summary>
    private (int A, int B, int C, int D) m_Back;

    /// <summary>What the last steps were: below 7 the last was a byte.</summary>
    private int m_State;

    /// <param name="properties">5 bytes: how the coder looked at bytes, and how far back it looked.</param>
    /// <param name="size">Of the unpacked content: never more is written.</param>
    public LzmaDecoder(ReadOnlySpan<byte> properties, byte[] input, int at, int size)
    {
        int way = properties[0];
        if (way >= 9 * 5 * 5 || size < 0)
            throw LzmaBits.Broken();
        // One byte holds three settings. For 93: 93 % 9 = 3 bits of context, 93 / 9 % 5 = 0 gives
        // place mask 0, and 93 / 45 = 2 gives phase mask 3.
        m_Context = way % 9;
        m_PlaceMask = (1 << way / 9 % 5) - 1;
        m_PhaseMask = (1 << way / 45) - 1;
        m_Bytes = LzmaBits.Even(ByteChances * (m_PlaceMask + 1) << m_Context);

        // Nothing lies farther back than the content's start.
        var dictionary = Math.Min(BinaryPrimitives.ReadUInt32LittleEndian(properties[1..]), (uint)size);
        if (dictionary > MostDictionary)
            throw LzmaBits.Broken();
        m_Dictionary = Math.Max((int)dictionary, 1 << 12);
        // Room for the history, as much new output again, and one longest repetition, so a step
        // that starts within the limit can't run past the end.
        m_Window = new byte[m_Dictionary * 2 + LongestRepetition];
        m_Size = size;
        m_Bits = new(input, at);
    }

    /// <summary>Throws an InvalidDataException where the stream makes no sense or ends too early.</summary>
    public void Decode(Stream output)
    {
        var (window, at, kept) = (m_Window, 0, 0);
        for (var done = 0; done < m_Size;)
        {
            // Writes what is new, then moves the last m_Dictionary bytes to the front, as later
            // repetitions may still reach them. With a dictionary of 4096 this happens once at
            // passes 8192.
            if (at + LongestRepetition > window.Length)
            {
                output.Write(window, kept, at - kept);
                Buffer.BlockCopy(window, at - m_Dictionary, window, 0, m_Dictionary);
                at = kept = m_Dictionary;
            }

            var phase = done & m_PhaseMask;
            if (!m_Bits.Bit(ref m_IsRepetition[(m_State << 4) + phase]))
            {
                var last = at == 0 ? 0 : window[at - 1];
                // The chances are picked by the position in the output and the top bits of the
                // previous byte: with 3 context bits, 0xA7 gives 5. The position comes from done,
                // since at jumps back when the window moves.
                var context = ((done & m_PlaceMask) << m_Context) + (last >> 8 - m_Context);
                var chances = m_Bytes.AsSpan(context * ByteChances, ByteChances);
                window[at] = m_State < 7 ? m_Bits.Byte(chances) : m_Bits.ByteAfter(window[at - m_Back.A - 1], chances);
                // Each byte brings the state nearer to 0, for example 8, 5, 2, 0, and one byte
                // always suffices to get below 7.
                m_State = m_State < 4 ? 0 : m_State < 10 ? m_State - 3 : m_State - 6;
                at++;
                done++;
                continue;
            }

            var length = Repetition(phase);
            // The cast makes a negative distance huge, so an end mark before m_Size bytes is
            // refused together with distances that reach before the content or the dictionary.
            if ((uint)m_Back.A >= Math.Min(m_Dictionary, at) || length > m_Size - done)
                throw LzmaBits.Broken();
            Repeat(window, at, m_Back.A + 1, length);
            at += length;
            done += length;
        }
        output.Write(window, kept, at - kept);
    }

    private static void Repeat(byte[] window, int at, int back, int length)
    {
        // A stretch longer than its distance overlaps itself and must go byte by byte, reading
        // what was just written: "ab" with back 2 and length 5 gives "ababa".
        if (back >= length && length > 16)
        {
            window.AsSpan(at - back, length).CopyTo(window.AsSpan(at));
            return;
        }
        var to = window.AsSpan(at, length);
        var from = window.AsSpan(at - back, length);
        for (var i = 0; i < to.Length; i++)
            to[i] = from[i];
    }

    /// <summary>Its length; how far back it reaches is the newest in m_Back.</summary>
    private int Repetition(int phase)
    {
        var (state, isAfterByte) = (m_State, m_State < 7);
        var (a, b, c, d) = m_Back;
        if (!m_Bits.Bit(ref m_IsKnown[state]))
        {
            var length = m_NewLengths.Read(m_Bits, phase);
            m_State = isAfterByte ? 7 : 10;
            // The length is read first, as Distance needs it to choose its chances.
            m_Back = (Distance(length), a, b, c);
            return length;
        }

        var older = m_IsOlder.AsSpan(state * 3, 3);
        if (!m_Bits.Bit(ref older[0]))
        {
            if (!m_Bits.Bit(ref m_IsLong[(state << 4) + phase]))
            {
                // A single byte from the newest distance: no length is read and m_Back stays.
                m_State = isAfterByte ? 9 : 11;
                return 1;
            }
        }
        else
        {
            // The chosen distance moves to the front and the others keep their order.
            m_Back = !m_Bits.Bit(ref older[1]) ? (b, a, c, d) : !m_Bits.Bit(ref older[2]) ? (c, a, b, d) : (d, a, b, c);
        }
        m_State = isAfterByte ? 8 : 11;
        return m_KnownLengths.Read(m_Bits, phase);
    }

    /// <summary>0 is the byte just before; below 0 is the stream's end.</summary>
    private int Distance(int length)
    {
        // Lengths 2, 3 and 4 have chances of their own; 5 and more share the last set.
        var slot = m_Bits.Number(m_Slots.AsSpan(Math.Min(length - 2, 3) << 6, 1 << 6), 6);
        if (slot < 4)
            return slot;
        // The slot gives the two highest bits and how many follow. Slot 10 has 4 more bits above
        // 32, so 32 to 47. Slot 63 with all bits set overflows to -1.
        var bits = (slot >> 1) - 1;
        var high = (2 | slot & 1) << bits;
        return slot < 14
            ? high + m_Bits.NumberFromLowest(m_Middle.AsSpan(slot << 5, 1 << 5), bits)
            : high + (m_Bits.Plain(bits - 4) << 4) + m_Bits.NumberFromLowest(m_Lowest, 4);
    }
}
