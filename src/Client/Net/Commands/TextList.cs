using System.Buffers.Binary;
using System.Text;

namespace Dorvane.Client.Net.Commands;

/// <summary>
/// A list of texts. Each is preceded by its size in bytes, as a 16-bit number. The sender chooses the encoding.
/// </summary>
public abstract class TextList
{
    [TypeInfo(0)]
    public byte HandleSum; // number of texts

    [TypeInfo(1)]
    public uint Sum; // size of Array in bytes
    [TypeInfo(2, bVarType: true), Secret] public byte[]? Array;

    public static T Of<T>(Encoding encoding, params ReadOnlySpan<string> texts)
        where T : TextList, new()
    {
        List<byte> bytes = [];
        Span<byte> length = stackalloc byte[2];
        foreach (var text in texts)
        {
            var letters = encoding.GetBytes(text);
            BinaryPrimitives.WriteUInt16LittleEndian(length, checked((ushort)letters.Length));
            bytes.AddRange(length);
            bytes.AddRange(letters);
        }
        return new()
        {
            HandleSum = (byte)texts.Length,
            Sum = (uint)bytes.Count,
            Array = [.. bytes],
        };
    }
}
