namespace Dorvane.Client.Net.Download;

/// <summary>A file on its way: its ranges are received straight into their places.</summary>
public sealed class RecvFileDataFlag(DownResData drd)
{
    public DownResData Drd { get; } = drd;

    /// <summary>Made when its first range begins.</summary>
    public byte[]? FileData { get; set; }

    /// <summary>Bytes of all finished ranges.</summary>
    public uint RecvSize { get; set; }
}
