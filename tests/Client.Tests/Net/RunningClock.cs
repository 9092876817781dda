namespace Dorvane.Client.Tests.Net;

/// <summary>Real time, for real sockets, that a test can push forward. The time of day begins at noon, or what the hall announces by the clock would meet some runs only.</summary>
internal sealed class RunningClock : TimeProvider
{
    private readonly long m_Begun = System.GetTimestamp();
    private long m_Ahead;

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public override long GetTimestamp() => System.GetTimestamp() + Volatile.Read(ref m_Ahead);

    /// <summary>How much later than noon it was when the test began.</summary>
    public TimeSpan AfterNoon { get; set; }

    public override DateTimeOffset GetUtcNow() => new DateTimeOffset(2026, 7, 1, 12, 0, 0, TimeSpan.Zero) + AfterNoon + System.GetElapsedTime(m_Begun);

    public void Skip(TimeSpan time) => Interlocked.Add(ref m_Ahead, (long)(time.TotalSeconds * TimestampFrequency));
}
