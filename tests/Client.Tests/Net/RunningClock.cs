namespace Dorvane.Client.Tests.Net;

/// <summary>
/// Real time, as real sockets need it, but a test can skip ahead. The time of day always starts at noon: otherwise the hall's scheduled announcements would
/// appear in some test runs only.
/// </summary>
internal sealed class RunningClock : TimeProvider
{
    private readonly long m_Begun = System.GetTimestamp();
    private long m_Ahead;

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public override long GetTimestamp() => System.GetTimestamp() + Volatile.Read(ref m_Ahead);

    /// <summary>Moves the time of day at which the test begins; noon if zero.</summary>
    public TimeSpan AfterNoon { get; set; }

    public override DateTimeOffset GetUtcNow() => new DateTimeOffset(2026, 7, 1, 12, 0, 0, TimeSpan.Zero) + AfterNoon + System.GetElapsedTime(m_Begun);

    public void Skip(TimeSpan time) => Interlocked.Add(ref m_Ahead, (long)(time.TotalSeconds * TimestampFrequency));
}
