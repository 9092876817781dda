using System.Buffers.Binary;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Download;
using SharpCompress.Common;
using SharpCompress.Compressors.LZMA;

namespace Dorvane.Client.Resources.Packs;

/// <summary>
/// A resource pack as it is downloaded: the LZMA properties (5 bytes), the unpacked size (4 bytes) and the compressed
/// data.
/// </summary>
public static class ResPackFile
{
    public const int PropertiesSize = 5;
    public const int HeadSize = PropertiesSize + 4;

    /// <summary>
    /// Largest unpacked size that is accepted, in bytes. No real pack is larger, but a few damaged bytes could unpack
    /// to far more.
    /// </summary>
    public const int MostBytes = 1 << 27;

    private const int LargestDictionary = 1 << 26;
    private const int SmallestDictionary = 1 << 12;

    /// <summary>
    /// The unpacked size that the header states, which may be wrong if the file is damaged; -1 if the header is
    /// incomplete.
    /// </summary>
    public static int SizeOf(byte[] packed) =>
        packed.Length < HeadSize ? -1 : BinaryPrimitives.ReadInt32LittleEndian(packed.AsSpan(PropertiesSize));

    /// <summary>
    /// Unpacks a pack. Throws an <see cref="InvalidDataException"/> if the data is damaged or incomplete. Never writes
    /// more bytes than the header says.
    /// </summary>
    public static void Unpack(byte[] packed, Stream output)
    {
        var size = SizeOf(packed);
        if (size is < 0 or > MostBytes)
            throw Broken();

        // The compressed data always begins with a zero byte.
        if (packed.Length > HeadSize && packed[HeadSize] != 0)
            throw Broken();

        // Limits the dictionary to the size of the content: data can't refer to anything before its beginning.
        var properties = packed[..PropertiesSize];
        var statedSize = BinaryPrimitives.ReadUInt32LittleEndian(properties.AsSpan(1));
        var neededSize = Math.Min(statedSize, (uint)size);
        var dictionarySize = Math.Max(SmallestDictionary, neededSize);
        if (dictionarySize > LargestDictionary)
            throw Broken();
        BinaryPrimitives.WriteUInt32LittleEndian(properties.AsSpan(1), dictionarySize);
        try
        {
            var packedSize = packed.Length - HeadSize;
            var data = new MemoryStream(packed, HeadSize, packedSize);
            using var content = LzmaStream.Create(properties, data, packedSize, size);
            Copy(content, output, size);
        }
        catch (Exception fault) when (IsFromDamage(fault))
        {
            throw Broken(fault);
        }
    }

    /// <summary>
    /// Checks and unpacks a downloaded pack and replaces the installed one. False if that fails. At any moment, even if
    /// the program is ended, the installed pack is complete: either the old or the new one.
    /// </summary>
    public static bool SaveRes(MultiFileOK file)
    {
        var (drd, data) = file;
        if (data.Length != drd.ResSize)
        {
            LogMgr.Log($"Res:{drd.ResType} 大小不匹配,localSize:{data.Length}, serverSize:{drd.ResSize}");
            return false;
        }

        var crc = Crc.Crc32(data);
        if (crc != drd.ResCrc)
        {
            LogMgr.Log($"Res:{drd.ResType}资源检验失败, size:{data.Length}, localCrc:{crc}, serverCrc:{drd.ResCrc}");
            return false;
        }

        if (SizeOf(data) != drd.ResUnzipSize)
        {
            LogMgr.Log($"Res:{drd.ResType} 大小不匹配,localSize:{SizeOf(data)}, serverSize:{drd.ResUnzipSize}");
            return false;
        }

        var path = RuntimeInfo.Instance.GetResPersistentPath(drd.ResType);
        var fresh = path + ".new";
        try
        {
            using (var output = File.Create(fresh))
            {
                Unpack(data, output);
                output.Flush(flushToDisk: true);
            }
            Replace(fresh, path);
            ResManager.Instance.VersionManager.Save(drd);
            return true;
        }
        catch (Exception fault)
        {
            ReportException.Instance.AddException("文件解压失败:" + fault.Message);
            LocalFile.TryDelete(fresh);
            return false;
        }
    }

    /// <summary>Copies <paramref name="size"/> bytes. Throws if there are fewer.</summary>
    private static void Copy(Stream content, Stream output, int size)
    {
        var part = new byte[Math.Min(size, 1 << 16)];
        var left = size;
        while (left > 0)
        {
            var read = content.Read(part, 0, Math.Min(left, part.Length));
            if (read <= 0)
                throw Broken();

            output.Write(part, 0, read);
            left -= read;
        }
    }

    /// <summary>Whether the decompressor throws such an exception if the data is damaged.</summary>
    private static bool IsFromDamage(Exception fault) =>
        fault is SharpCompressException or IndexOutOfRangeException or ArgumentException or EndOfStreamException;

    private static InvalidDataException Broken(Exception? fault = null) =>
        new("This is no sound packed stream.", fault);

    /// <summary>
    /// Moves the new pack to the path of the old one, which may be open: not every system allows overwriting an open
    /// file, but all allow replacing it.
    /// </summary>
    private static void Replace(string fresh, string path)
    {
        if (File.Exists(path))
            File.Replace(fresh, path, null);
        else
            File.Move(fresh, path);
    }
}
