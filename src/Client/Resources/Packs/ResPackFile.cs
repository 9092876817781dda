using System.Buffers.Binary;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Download;
using SharpCompress.Common;
using SharpCompress.Compressors.LZMA;

namespace Dorvane.Client.Resources.Packs;

/// <summary>A pack as it travels: how it was packed, its unpacked size, and the packed bytes.</summary>
public static class ResPackFile
{
    public const int PropertiesSize = 5;
    public const int HeadSize = PropertiesSize + 4;

    /// <summary>No pack holds so much, but a few bytes can unfold to it.</summary>
    public const int MostBytes = 1 << 27;

    private const int LargestDictionary = 1 << 26;
    private const int SmallestDictionary = 1 << 12;

    /// <summary>How many bytes a pack says it holds; less than 0 where it is none.</summary>
    public static int SizeOf(byte[] packed) => packed.Length < HeadSize ? -1 : BinaryPrimitives.ReadInt32LittleEndian(packed.AsSpan(PropertiesSize));

    /// <summary>Throws an InvalidDataException where the bytes make no sense or end too early. Never writes more than the pack says it holds.</summary>
    public static void Unpack(byte[] packed, Stream output)
    {
        var left = SizeOf(packed);
        if (left is < 0 or > MostBytes || packed.Length > HeadSize && packed[HeadSize] != 0)
            throw Broken();
        // Nothing lies farther back than the content's start.
        var properties = packed[..PropertiesSize];
        var dictionary = Math.Max(SmallestDictionary, Math.Min(BinaryPrimitives.ReadUInt32LittleEndian(properties.AsSpan(1)), (uint)left));
        if (dictionary > LargestDictionary)
            throw Broken();
        BinaryPrimitives.WriteUInt32LittleEndian(properties.AsSpan(1), dictionary);
        try
        {
            using var content = LzmaStream.Create(properties, new MemoryStream(packed, HeadSize, packed.Length - HeadSize), packed.Length - HeadSize, left);
            var part = new byte[Math.Min(left, 1 << 16)];
            while (left > 0)
            {
                var read = content.Read(part, 0, Math.Min(left, part.Length));
                if (read <= 0)
                    throw Broken();
                output.Write(part, 0, read);
                left -= read;
            }
        }
        catch (Exception fault) when (fault is SharpCompressException or IndexOutOfRangeException or ArgumentException or EndOfStreamException)
        {
            throw Broken(fault);
        }
    }

    /// <summary>Checks a downloaded pack and puts it in the old one's place. Whatever goes wrong, and whenever the program ends, a whole one is there.</summary>
    public static bool SaveRes(MultiFileOK file)
    {
        var (drd, data) = file;
        if (data.Length != drd.ResSize)
        {
            LogMgr.Log($"Res:{drd.ResType} 大小不匹配,localSize:{data.Length}, serverSize:{drd.ResSize}");
            return false;
        }
        if (Crc.Crc32(data) is var crc && crc != drd.ResCrc)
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

    private static InvalidDataException Broken(Exception? fault = null) => new("This is no sound packed stream.", fault);

    /// <summary>The old pack may be open: such a file can be replaced, but not overwritten, on every system.</summary>
    private static void Replace(string fresh, string path)
    {
        if (File.Exists(path))
            File.Replace(fresh, path, null);
        else
            File.Move(fresh, path);
    }
}
