using System.Buffers.Binary;
using Dorvane.Client.Net;
using Dorvane.Client.Net.Download;

namespace Dorvane.Client.Resources.Packs;

/// <summary>A pack as it travels: how it was packed, its unpacked size, and the packed bytes.</summary>
public static class ResPackFile
{
    public const int PropertiesSize = 5;
    public const int HeadSize = PropertiesSize + 4;

    /// <summary>Throws an InvalidDataException where the bytes make no sense or end too early.</summary>
    public static void Unpack(byte[] packed, Stream output)
    {
        if (packed.Length < HeadSize)
            throw LzmaBits.Broken();
        var size = BinaryPrimitives.ReadInt32LittleEndian(packed.AsSpan(PropertiesSize));
        new LzmaDecoder(packed.AsSpan(0, PropertiesSize), packed, HeadSize, size).Decode(output);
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
            TryDelete(fresh);
            return false;
        }
    }

    /// <summary>The old pack may be open: such a file can be replaced, but not overwritten, on every system.</summary>
    private static void Replace(string fresh, string path)
    {
        if (File.Exists(path))
            File.Replace(fresh, path, null);
        else
            File.Move(fresh, path);
    }

    private static void TryDelete(string path)
    {
        try
        {
            File.Delete(path);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            LogMgr.Log(fault.Message);
        }
    }
}
