namespace Dorvane.Client.Net.Download;

/// <summary>A file that is being downloaded. Its ranges are received directly into <see cref="FileData"/>.</summary>
public sealed class RecvFileDataFlag(DownResData drd)
{
    public DownResData Drd { get; } = drd;

    /// <summary>Content of the file; null until the download has started.</summary>
    public byte[]? FileData { get; set; }

    /// <summary>Number of bytes that finished and broken connections have received.</summary>
    public uint RecvSize { get; set; }
}
