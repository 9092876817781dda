/*
 * Computes the checksum byte by byte through a table built once, for data in memory or for a file
 * read in 64 KB pieces. Both ways start with all bits set and invert the result at the end.
 */
namespace Dorvane.Client.Core;

/// <summary>CRC-32 as in zip files.</summary>
public static class Crc
{
    private static readonly uint[] m_Table = MakeTable();

    public static uint Crc32(ReadOnlySpan<byte> data) => ~Add(~0u, data);

    /// <summary>The CRC-32 of a whole file; 0 if the file doesn't exist.</summary>
    public static uint Crc32FromFile(string path)
    {
        if (!File.Exists(path))
            return 0;
        using var file = File.OpenRead(path);
        var piece = new byte[64 * 1024];
        var crc = ~0u;
        var read = file.Read(piece);
        while (read > 0)
        {
            crc = Add(crc, piece.AsSpan(0, read));
            read = file.Read(piece);
        }

        // An empty file also gives 0, since nothing changes the start value and ~~0u is 0.
        return ~crc;
    }

    /// <summary>
    /// Takes and returns the value before the final inversion, so that pieces can be chained in
    /// order.
    /// </summary>
    private static uint Add(uint crc, ReadOnlySpan<byte> data)
    {
        foreach (var part in data)
            crc = m_Table[(byte)crc ^ part] ^ (crc >> 8);
        return crc;
    }

    private static uint[] MakeTable()
    {
        var table = new uint[256];
        for (var i = 0u; i < table.Length; i++)
        {
            var crc = i;
            for (var bit = 0; bit < 8; bit++)
                crc = (crc & 1) != 0 ? (crc >> 1) ^ 0xEDB88320 : crc >> 1;
            table[i] = crc;
        }
        return table;
    }
}
