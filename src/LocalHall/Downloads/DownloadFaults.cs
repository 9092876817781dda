namespace Dorvane.LocalHall.Downloads;

/// <summary>Faults that tests can switch on in the download server, even while it runs.</summary>
public sealed class DownloadFaults
{
    /// <summary>Bytes a second that all connections share; 0 for no limit.</summary>
    public int Speed { get; set; }

    /// <summary>
    /// Queue position at which each connection starts, even one for the version file; 0 for no queue. Each position
    /// takes a tenth of a second.
    /// </summary>
    public int Queue { get; set; }

    /// <summary>The server closes each connection after this many bytes of a file; null to send all of it.</summary>
    public int? ClosesAfter { get; set; }

    /// <summary>
    /// After this many bytes of a file the server sends nothing more, but keeps the connection open; null to send all
    /// of it.
    /// </summary>
    public int? SilentAfter { get; set; }

    /// <summary>
    /// The number of bytes after which <see cref="ClosesAfter"/> or <see cref="SilentAfter"/> ends the transfer of a
    /// file; the largest possible one if neither is set.
    /// </summary>
    internal int EndsAfter => ClosesAfter ?? SilentAfter ?? int.MaxValue;

    /// <summary>
    /// Whether the server keeps the connection open after <see cref="EndsAfter"/> bytes, instead of closing it.
    /// </summary>
    internal bool StaysSilent => ClosesAfter is null;

    /// <summary>Changes the last byte of each file.</summary>
    public bool Spoils { get; set; }

    /// <summary>Announces a size that is one byte too small.</summary>
    public bool IsShort { get; set; }
}
