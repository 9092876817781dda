using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Dorvane.Client.Net.Commands;

/// <summary>
/// Reads and writes single values in the binary format of the commands: little-endian, like every machine we run on,
/// and texts as plain UTF-16 code units. The target bytes are zero before writing, so missing or short values need no
/// padding. For a variable-length field, the count is <see cref="TypeField.Rest"/>: reading then takes the rest of the
/// command, and returns null if nothing is left.
/// </summary>
internal static class Wire
{
    public static void Put<T>(Span<byte> to, int at, T value)
        where T : unmanaged => MemoryMarshal.Write(to[at..], in value);

    public static T Get<T>(ReadOnlySpan<byte> from, int at)
        where T : unmanaged =>
        typeof(T) == typeof(bool) ? (T)(object)(from[at] != 0) : MemoryMarshal.Read<T>(from[at..]);

    public static void PutArray<T>(Span<byte> to, int at, int count, T[]? values)
        where T : unmanaged => MemoryMarshal.AsBytes(First<T>(values, count)).CopyTo(to[at..]);

    public static T[]? GetArray<T>(ReadOnlySpan<byte> from, int at, int count)
        where T : unmanaged
    {
        var size = Unsafe.SizeOf<T>();
        count = Math.Min(count, (from.Length - at) / size);
        if (count == 0)
            return null;

        var values = new T[count];
        for (var i = 0; i < count; i++, at += size)
            values[i] = Get<T>(from, at);
        return values;
    }

    // Copies the code units without an encoder: it would replace half a surrogate pair, which a shortened text can end
    // in.
    public static void PutText(Span<byte> to, int at, int count, string? text) =>
        MemoryMarshal.AsBytes(First<char>(text, count)).CopyTo(to[at..]);

    public static string? GetText(ReadOnlySpan<byte> from, int at, int count)
    {
        var units = First(MemoryMarshal.Cast<byte, char>(from[at..]), count);
        var end = units.IndexOf('\0');
        return units.IsEmpty ? null : new string(end < 0 ? units : units[..end]);
    }

    public static void PutRecord(Span<byte> to, int at, TypeData layout, object? record)
    {
        if (record is not null)
            layout.Write(record, to[at..]);
    }

    public static object GetRecord(ReadOnlySpan<byte> from, int at, TypeData layout, object? record) =>
        layout.Read(record, from[at..]);

    public static void PutRecords(Span<byte> to, int at, int count, TypeData layout, object?[]? records)
    {
        var write = layout.Write;
        foreach (var record in First<object?>(records, count))
        {
            if (record is not null)
                write(record, to[at..]);
            at += layout.Size;
        }
    }

    public static T[]? GetRecords<T>(ReadOnlySpan<byte> from, int at, int count, TypeData layout)
        where T : class
    {
        count = Math.Min(count, (from.Length - at) / layout.Size);
        if (count == 0)
            return null;

        var read = layout.Read;
        var records = new T[count];
        for (var i = 0; i < count; i++, at += layout.Size)
            records[i] = Unsafe.As<T>(read(null, from[at..]));
        return records;
    }

    private static ReadOnlySpan<T> First<T>(ReadOnlySpan<T> values, int count) =>
        values[..Math.Min(count, values.Length)];
}
