namespace Dorvane.Client.Net.Commands;

/// <summary>
/// Base of all commands. Their public fields are sent in the order of their <see cref="TypeInfo"/> indexes, those of
/// the base class first.
/// </summary>
public abstract class NetCmdBase
{
    /// <summary>
    /// Size of the whole command in bytes. Only set in received commands: for those to be sent,
    /// <see cref="NetCmdHelper"/> calculates it.
    /// </summary>
    [TypeInfo(0)] public ushort CmdSize;
    [TypeInfo(1)] public byte SubCmdType;
    [TypeInfo(2)] public byte CmdType;

    /// <summary>
    /// Sets the command's ID. The class doesn't determine it, since several commands can share a class.
    /// </summary>
    public void SetCmdType(NetCmdType id)
    {
        CmdType = (byte)((int)id >> 8);
        SubCmdType = (byte)id;
    }

    public NetCmdType GetCmdType() => (NetCmdType)(CmdType << 8 | SubCmdType);
}
