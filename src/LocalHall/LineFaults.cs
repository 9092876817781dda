namespace Dorvane.LocalHall;

/// <summary>What goes wrong between the hall and its clients. May be changed while they play.</summary>
public sealed class LineFaults
{
    /// <summary>The share of datagrams that get lost.</summary>
    public double Lost { get; set; }

    /// <summary>The share that arrives twice.</summary>
    public double Repeated { get; set; }

    /// <summary>Each datagram takes its own time, up to this many milliseconds, so that some overtake others.</summary>
    public int MostDelay { get; set; }

    /// <summary>So many milliseconds more for all of them. What is lost or late is sent again and again, so without this the quickest of many always comes soon.</summary>
    public int LeastDelay { get; set; }

    /// <summary>Nothing gets through any more, on no link.</summary>
    public bool Silent { get; set; }
}
