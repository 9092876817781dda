/*
 * Writes a command as its frame, after storing the id in the caller's object.
 */
using Dorvane.Client.Net.Commands;

namespace Dorvane.Client.Tests.Net.Commands;

internal static class Wire
{
    public static byte[] Bytes(NetCmdType id, NetCmdBase cmd)
    {
        cmd.SetCmdType(id);
        return NetCmdHelper.CmdToBytes(new SendCmdPack(cmd, NetCmdMapping.GetTypeInfo(id)!.TypeHashCode), 0)!;
    }
}
