namespace Dorvane.Client.Net.Commands;

// Requests to the download servers, each on a connection of its own.

public sealed class NetCmdCheckVer : NetCmd
{
    [TypeInfo(0)] public uint Version;
    [TypeInfo(1)] public byte Plateform;
    [TypeInfo(2)] public ushort ScreenWidth;
    [TypeInfo(3)] public ushort ScreenHeight;
    [TypeInfo(4, 48), Secret] public byte[] MacAddress = [];
    [TypeInfo(5, 48)] public byte[] Package = [];
    [TypeInfo(6)] public ushort Length;
    [TypeInfo(7, bVarType: true)] public byte[]? FileName;
}

public sealed class NetCmdFileRequest : NetCmd
{
    [TypeInfo(0)] public ushort Length;

    [TypeInfo(1)]
    public ushort Count; // number of files in the whole download; bit 15 requests scrambled data

    [TypeInfo(2, bVarType: true)]
    public byte[]? FileName; // the wanted part of one file: its offset and length (4 bytes each), the file's path, a zero byte
}
