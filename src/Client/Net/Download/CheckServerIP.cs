namespace Dorvane.Client.Net.Download;

/// <summary>
/// Counts the successes and failures of one server in one download, to choose the server of the next range.
/// </summary>
public sealed class CheckServerIP(ServerIPData server, int failedCount)
{
    // A difference of up to this many failures is treated as chance.
    private const int Tolerance = 3;

    public ServerIPData Server { get; } = server;

    /// <summary>Number of ranges that are being downloaded from this server.</summary>
    public int UseCount { get; private set; }

    public int OkCount { get; private set; }

    public int FailedCount { get; private set; } = failedCount;

    public void BeginUse() => UseCount++;

    public void EndUse(bool bOK)
    {
        UseCount--;
        if (bOK)
            OkCount++;
        else
            FailedCount++;
    }

    /// <summary>
    /// Compares failures, then active ranges, then successes. Finds a good server, but can't sort a list: because of
    /// the tolerance, the order isn't transitive.
    /// </summary>
    public bool IsBetterThan(CheckServerIP other)
    {
        if (Math.Abs(FailedCount - other.FailedCount) > Tolerance)
            return FailedCount < other.FailedCount;
        return UseCount == other.UseCount ? OkCount > other.OkCount : UseCount < other.UseCount;
    }
}
