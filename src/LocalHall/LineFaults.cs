namespace Dorvane.LocalHall;

/// <summary>
/// Simulated network faults between the hall and its clients, for tests. They can be changed at any time.
/// </summary>
public sealed class LineFaults
{
    /// <summary>The fraction of datagrams that get lost, from 0 to 1.</summary>
    public double Lost { get; set; }

    /// <summary>The fraction of datagrams that arrive twice, from 0 to 1.</summary>
    public double Repeated { get; set; }

    /// <summary>
    /// Each datagram is delayed by a random time up to this many milliseconds, so that some overtake others.
    /// </summary>
    public int MostDelay { get; set; }

    /// <summary>
    /// Milliseconds that are added to the delay of each datagram. Without them a command always arrives soon: it is
    /// sent again and again, and the quickest copy counts.
    /// </summary>
    public int LeastDelay { get; set; }

    /// <summary>If true, nothing gets through on any connection.</summary>
    public bool Silent { get; set; }
}
