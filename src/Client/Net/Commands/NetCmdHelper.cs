using System.Buffers.Binary;

namespace Dorvane.Client.Net.Commands;

/// <summary>
/// Converts commands to bytes and back, on any thread. The result is null if that fails; most failures are logged.
/// </summary>
public static class NetCmdHelper
{
    private const int HeaderSize = 4;

    /// <summary>
    /// Converts a command to bytes, after <paramref name="prefixSize"/> unused bytes for the connection's own header.
    /// </summary>
    public static byte[]? CmdToBytes(SendCmdPack pack, int prefixSize)
    {
        var (cmd, hash) = pack;
        if (TypeMapping.FindType(hash) is not { } layout)
        {
            LogMgr.Log($"Unregister cmd type:{cmd.GetCmdType()}");
            return null;
        }

        var size = layout.Size + layout.TailSize(cmd);
        if (size > ushort.MaxValue)
        {
            LogMgr.Log($"A command of {size} bytes is too long to be sent: {cmd.GetCmdType()}");
            return null;
        }

        var bytes = new byte[prefixSize + size];
        var frame = bytes.AsSpan(prefixSize);
        layout.Write(cmd, frame);
        BinaryPrimitives.WriteUInt16LittleEndian(frame, (ushort)size);
        return bytes;
    }

    public static byte[]? CmdToBytes<T>(T cmd, int prefixLength)
        where T : NetCmdBase => CmdToBytes(new SendCmdPack(cmd, TypeSize<T>.HASH), prefixLength);

    /// <summary>Reads a command from received bytes. Bytes after its last field are ignored.</summary>
    /// <param name="log">Receives error messages; null for the client's own log.</param>
    public static NetCmdBase? ByteToCmd(byte[] data, int offset, int length, Action<string>? log = null)
    {
        if (length < HeaderSize)
            return null;

        var frame = data.AsSpan(offset, length);
        var id = (NetCmdType)BinaryPrimitives.ReadUInt16LittleEndian(frame[2..]);
        if (id >= NetCmdType.CMD_MAX)
            return null;

        if (NetCmdMapping.GetTypeInfo(id) is not { } type || TypeMapping.FindType(type.TypeHashCode) is not { } layout)
        {
            (log ?? LogMgr.Log)($"未注册的命令：{id}");
            return null;
        }

        var rest = length - type.StructSize;
        if (rest < 0)
        {
            (log ?? LogMgr.Log)($"命令大小与结构体大小不匹配：{length} : {type.StructSize} :{id}");
            return null;
        }
        if (layout.Tail is { } tail && rest % tail.Unit != 0)
        {
            (log ?? LogMgr.Log)(
                tail.Handle.FieldType == typeof(string)
                    ? $"字符串长度不是字符的整数倍:{rest}"
                    : $"字节长度不是变长类型的整数倍, Bytes Size:{rest}, Class Size:{tail.Unit}"
            );
            return null;
        }
        return (NetCmdBase)layout.Read(null, frame);
    }
}
