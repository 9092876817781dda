namespace Dorvane.LocalHall.Downloads;

/// <summary>What the download server does wrong, for tests. May be changed while it runs.</summary>
public sealed class DownloadFaults
{
    /// <summary>All connections together, in bytes a second; 0 for as fast as it goes.</summary>
    public int Speed { get; set; }

    /// <summary>Everybody, also who asks for the version, waits behind so many others first; a place takes a tenth of a second.</summary>
    public int Queue { get; set; }

    /// <summary>Each connection ends after so many bytes of a file.</summary>
    public int? ClosesAfter { get; set; }

    /// <summary>Connections open and hear nothing after so many bytes.</summary>
    public int? SilentAfter { get; set; }

    /// <summary>Turns a file's last byte into another.</summary>
    public bool Spoils { get; set; }

    /// <summary>Announces one byte less than was asked for.</summary>
    public bool IsShort { get; set; }
}
