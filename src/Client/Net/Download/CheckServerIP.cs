namespace Dorvane.Client.Net.Download;

/// <summary>How well one server does in one download.</summary>
public sealed class CheckServerIP(ServerIPData server, int failedCount)
{
    // Some more failures are chance.
    private const int Tolerance = 3;

    public ServerIPData Server { get; } = server;

    /// <summary>Ranges that it is asked for now.</summary>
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

    /// <summary>Because of the tolerance this sorts no list; it only finds one that no other beats clearly.</summary>
    public bool IsBetterThan(CheckServerIP other)
    {
        if (Math.Abs(FailedCount - other.FailedCount) > Tolerance)
            return FailedCount < other.FailedCount;
        return UseCount == other.UseCount ? OkCount > other.OkCount : UseCount < other.UseCount;
    }
}
