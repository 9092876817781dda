namespace Dorvane.Client.Tests.Net;

/// <summary>Real time, for real sockets, that a test can push forward.</summary>
internal sealed class RunningClock : TimeProvider
{
    private long m_Ahead;

    public override long GetTimestamp() => System.GetTimestamp() + Volatile.Read(ref m_Ahead);

    public override DateTimeOffset GetUtcNow() => System.GetUtcNow();

    public void Skip(TimeSpan time) => Interlocked.Add(ref m_Ahead, (long)(time.TotalSeconds * TimestampFrequency));
}
