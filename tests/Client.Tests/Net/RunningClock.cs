namespace Dorvane.Client.Tests.Net;

/// <summary>
/// Real time, as real sockets need it, but a test can skip ahead; this doesn't change the time of day. That begins at
/// noon in each test, unless <see cref="AfterNoon"/> moves it: otherwise the hall's scheduled announcements would
/// appear in some test runs only.
/// </summary>
internal sealed class RunningClock : TimeProvider
{
    private readonly long m_Begun = System.GetTimestamp();
    private long m_Ahead;

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public override long GetTimestamp() => System.GetTimestamp() + Volatile.Read(ref m_Ahead);

    /// <summary>How long after noon the test begins.</summary>
    public TimeSpan AfterNoon { get; set; }

    public override DateTimeOffset GetUtcNow() =>
        new DateTimeOffset(2026, 7, 1, 12, 0, 0, TimeSpan.Zero) + AfterNoon + System.GetElapsedTime(m_Begun);

    public void Skip(TimeSpan time) => Interlocked.Add(ref m_Ahead, (long)(time.TotalSeconds * TimestampFrequency));
}
