/*
 * Reads assets out of one packed file and writes such files. The constructor opens the file, takes
 * the whole index into memory and groups the paths by folder; Open and List then answer from that
 * index, and Open fetches the contents from disk at each call. Write and ReadIndex must agree on
 * the layout: mark, index length, index, then the contents in index order.
 */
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
    /// <summary>
    /// The mark and the index length take 4 bytes each, so with an index of 100 bytes the first
    /// content starts at 108.
    /// </summary>
    private const int HeadSize = 8;

    private readonly FileStream m_File;
    private readonly Dictionary<string, (long Offset, int Size)> m_Index = new(StringComparer.OrdinalIgnoreCase);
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
        catch (Exception fault) when (fault is EndOfStreamException or ArgumentException or FormatException)
        {
            m_File.Dispose();
            throw new InvalidDataException(path + " is no whole pack.", fault);
        }

        var files = m_Index.Keys.Order(StringComparer.OrdinalIgnoreCase);
        m_Folders = files.ToLookup(FolderOf, StringComparer.OrdinalIgnoreCase);

        static string FolderOf(string file)
        {
            var slash = file.LastIndexOf('/');
            return slash < 0 ? "" : file[..slash];
        }
    }

    public Stream? Open(string path)
    {
        if (!m_Index.TryGetValue(path, out var place))
            return null;
        var bytes = new byte[place.Size];
        var done = 0;
        while (done < bytes.Length)
        {
            // The offset goes along with each read, so calls share no file position. A read may
            // bring fewer bytes than asked for, hence the loop.
            var read = RandomAccess.Read(m_File.SafeFileHandle, bytes.AsSpan(done), place.Offset + done);
            if (read == 0)
                throw new EndOfStreamException(path);

            done += read;
        }

        return new MemoryStream(bytes, writable: false);
    }

    /// <summary>
    /// An unknown folder gives an empty list, since a lookup has an empty group for a missing key.
    /// Files in subfolders are not included.
    /// </summary>
    public IReadOnlyList<string> List(string folder) => [.. m_Folders[folder.TrimEnd('/')]];

    public void Dispose() => m_File.Dispose();

    /// <summary>
    /// Writes a pack. Files with the same extension follow each other, since the pack compresses better that way.
    /// </summary>
    public static void Write(Stream pack, IEnumerable<(string Path, byte[] Bytes)> assets)
    {
        var byExtension = assets.OrderBy(file => System.IO.Path.GetExtension(file.Path), StringComparer.Ordinal);
        var files = byExtension.ThenBy(file => file.Path, StringComparer.Ordinal).ToList();
        // Built in memory first, because its length has to be written ahead of it.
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

        var indexSize = reader.ReadInt32();
        if (indexSize > m_File.Length)
            throw new EndOfStreamException();

        var index = reader.ReadBytes(indexSize);
        // Offsets are not stored: each is the sum of the sizes before it, which is why contents
        // must follow in index order.
        var offset = (long)HeadSize + index.Length;
        using var list = new BinaryReader(new MemoryStream(index));
        for (var left = list.ReadInt32(); left > 0; left--)
        {
            var path = list.ReadString();
            var size = list.ReadInt32();
            if (size < 0)
                throw new FormatException();

            // Throws an ArgumentException for a path that is already there, even in other case;
            // the constructor turns it into an InvalidDataException.
            m_Index.Add(path, (offset, size));
            offset += size;
        }

        // The last content must end exactly where the file does, so a file cut short or with extra
        // bytes is refused.
        if (offset != m_File.Length)
            throw new EndOfStreamException();
    }
}
