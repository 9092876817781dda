/*
 * Reads a repetition's length in one of three ranges, chosen by up to two decisions: 2 to 9, 10 to
 * 17, or 18 to 273.
 */
using Dorvane.Client.Config;

namespace Dorvane.Client.Resources.Packs;

/// <summary>The lengths of repetitions: short ones take few bits.</summary>
internal sealed class LzmaLengths
{
    private readonly ushort[] m_IsLonger = LzmaBits.Even(2);
    private readonly ushort[] m_Short = LzmaBits.Even(16 << 3);
    private readonly ushort[] m_Middle = LzmaBits.Even(16 << 3);
    private readonly ushort[] m_Long = LzmaBits.Even(1 << 8);

    public int Read(LzmaBits bits, int phase)
    {
        // Short and middle lengths have 8 chances per phase; long ones share one set.
        if (!bits.Bit(ref m_IsLonger[0]))
            return 2 + bits.Number(m_Short.AsSpan(phase << 3, 1 << 3), 3);
        return !bits.Bit(ref m_IsLonger[1])
            ? 10 + bits.Number(m_Middle.AsSpan(phase << 3, 1 << 3), 3)
            : 18 + bits.Number(m_Long, 8);
    }
}
