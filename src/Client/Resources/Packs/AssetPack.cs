using System.Text;
using Dorvane.Engine.Hosting;

namespace Dorvane.Client.Resources.Packs;

/// <summary>
/// All assets of one set in a single file: first an index of their paths and sizes, then their contents. An open pack
/// stays readable while a newer one replaces the file.
/// </summary>
public sealed class AssetPack : IAssets, IDisposable
{
    private const uint Mark = 0x314B5044; // "DPK1"
    private const int HeadSize = 8;

    private readonly FileStream m_File;
    private readonly Dictionary<string, (long At, int Size)> m_Index = new(StringComparer.OrdinalIgnoreCase);
    private readonly ILookup<string, string> m_Folders;

    /// <summary>
    /// Opens a pack. Throws an <see cref="InvalidDataException"/> if the file is damaged or incomplete.
    /// </summary>
    public AssetPack(string path)
    {
        m_File = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete, bufferSize: 0);
        try
        {
            ReadIndex();
        }
        catch (Exception fault)
            when (fault is EndOfStreamException or ArgumentException or FormatException or OverflowException)
        {
            m_File.Dispose();
            throw new InvalidDataException(path + " is no whole pack.", fault);
        }
        m_Folders = m_Index
            .Keys.Order(StringComparer.OrdinalIgnoreCase)
            .ToLookup(static file => file[..Math.Max(0, file.LastIndexOf('/'))], StringComparer.OrdinalIgnoreCase);
    }

    public Stream? Open(string path)
    {
        if (!m_Index.TryGetValue(path, out var place))
            return null;
        var bytes = new byte[place.Size];
        for (int done = 0, read; done < bytes.Length; done += read)
            if ((read = RandomAccess.Read(m_File.SafeFileHandle, bytes.AsSpan(done), place.At + done)) == 0)
                throw new EndOfStreamException(path);
        return new MemoryStream(bytes, writable: false);
    }

    public IReadOnlyList<string> List(string folder) => [.. m_Folders[folder.TrimEnd('/')]];

    public void Dispose() => m_File.Dispose();

    /// <summary>
    /// Writes a pack. Files with the same extension follow each other, since the pack compresses better that way.
    /// </summary>
    public static void Write(Stream pack, IEnumerable<(string Path, byte[] Bytes)> assets)
    {
        var files = assets
            .OrderBy(file => System.IO.Path.GetExtension(file.Path), StringComparer.Ordinal)
            .ThenBy(file => file.Path, StringComparer.Ordinal)
            .ToList();
        var index = new MemoryStream();
        using (var list = new BinaryWriter(index, Encoding.UTF8, leaveOpen: true))
        {
            list.Write(files.Count);
            foreach (var (path, bytes) in files)
            {
                list.Write(path);
                list.Write(bytes.Length);
            }
        }
        using var writer = new BinaryWriter(pack, Encoding.UTF8, leaveOpen: true);
        writer.Write(Mark);
        writer.Write((int)index.Length);
        writer.Write(index.ToArray());
        foreach (var (_, bytes) in files)
            writer.Write(bytes);
    }

    private void ReadIndex()
    {
        using var reader = new BinaryReader(m_File, Encoding.UTF8, leaveOpen: true);
        if (reader.ReadUInt32() != Mark)
            throw new FormatException();
        var size = reader.ReadInt32();
        if (size > m_File.Length)
            throw new EndOfStreamException();
        var index = reader.ReadBytes(size);
        var at = (long)HeadSize + index.Length;
        using var list = new BinaryReader(new MemoryStream(index));
        for (var left = list.ReadInt32(); left > 0; left--)
        {
            var path = list.ReadString();
            size = list.ReadInt32();
            m_Index.Add(path, (at, size));
            at = checked(at + (uint)size);
        }
        if (at != m_File.Length)
            throw new EndOfStreamException();
    }
}
