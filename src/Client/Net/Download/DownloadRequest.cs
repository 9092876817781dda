using System.Buffers.Binary;
using System.Text;
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Net.Download;

/// <summary>Builds the request that the client sends at the start of each connection to a download server.</summary>
internal static class DownloadRequest
{
    private const int NameSize = 48;
    private const ushort Scrambled = 0x8000;

    /// <summary>
    /// Requests the version file. The request describes the client, since the server may send different clients
    /// different files.
    /// </summary>
    public static byte[] ForVersion(string path)
    {
        var request = new NetCmdCheckVer
        {
            Version = RuntimeInfo.Instance.AppVersion,
            Plateform = RuntimeInfo.Instance.GetPlatform(),
            ScreenWidth = (ushort)Resolution.Instance.m_nScreenWidth,
            ScreenHeight = (ushort)Resolution.Instance.m_nScreenHeight,
            MacAddress = PadName(Utility.GetMacAddress()),
            Package = PadName(RuntimeInfo.Instance.PackageName),
            Length = (ushort)path.Length,
            FileName = Encoding.ASCII.GetBytes(path),
        };
        request.SetCmdType(NetCmdType.CMD_EXTRA_CHECK_VER);
        return ToBytes(request);
    }

    public static byte[] ForRange(DownChunkData chunk, int fileCount)
    {
        // The name begins with the range, and ends with a zero byte.
        const int rangeSize = 8;
        var path = chunk.File.Drd.ResUrl;
        var name = new byte[rangeSize + path.Length + 1];
        BinaryPrimitives.WriteInt32LittleEndian(name, chunk.Offset);
        BinaryPrimitives.WriteInt32LittleEndian(name.AsSpan(4), chunk.Length);
        Encoding.ASCII.GetBytes(path, name.AsSpan(rangeSize));
        // The highest bit of the count asks the server to scramble the data.
        var scrambled = chunk.XOR ? Scrambled : 0;
        var request = new NetCmdFileRequest
        {
            Length = (ushort)name.Length,
            Count = (ushort)(fileCount | scrambled),
            FileName = name,
        };
        request.SetCmdType(NetCmdType.CMD_EXTRA_FILE_EX);
        return ToBytes(request);
    }

    private static byte[] PadName(string text)
    {
        var name = new byte[NameSize];
        var length = Math.Min(text.Length, NameSize);
        Encoding.ASCII.GetBytes(text.AsSpan(0, length), name);
        return name;
    }

    private static byte[] ToBytes<T>(T request)
        where T : NetCmdBase =>
        NetCmdHelper.CmdToBytes(request, 0)
        ?? throw new InvalidDataException("CreateChunkCmdData Err:" + typeof(T).Name);
}
