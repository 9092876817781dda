namespace Dorvane.Client.Net.Commands;

/// <summary>A command. Its public fields are its bytes, in the order that their places give.</summary>
public abstract class NetCmdBase
{
    /// <summary>Bytes of the whole command; written when it is sent.</summary>
    [TypeInfo(0)] public ushort CmdSize;
    [TypeInfo(1)] public byte SubCmdType;
    [TypeInfo(2)] public byte CmdType;

    /// <summary>Every sender sets the id: several can share a class.</summary>
    public void SetCmdType(NetCmdType id) => (CmdType, SubCmdType) = ((byte)((int)id >> 8), (byte)id);

    public NetCmdType GetCmdType() => (NetCmdType)(CmdType << 8 | SubCmdType);
}
