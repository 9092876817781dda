namespace Dorvane.Engine.Headless;

/// <summary>
/// A clock that only advances when <see cref="Step"/> is called. The time of day can be changed without the monotonic
/// time, as when a player sets his system's clock.
/// </summary>
public sealed class SteppedClock : TimeProvider
{
    private long m_Ticks;
    private DateTimeOffset m_Start = new(2026, 7, 1, 12, 0, 0, TimeSpan.Zero);

    public TimeZoneInfo Zone { get; set; } = TimeZoneInfo.Utc;

    public override TimeZoneInfo LocalTimeZone => Zone;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp() => Volatile.Read(ref m_Ticks);

    public override DateTimeOffset GetUtcNow() => m_Start.AddTicks(GetTimestamp());

    public void Step(TimeSpan time) => Interlocked.Add(ref m_Ticks, time.Ticks);

    /// <summary>Changes the time of day. The monotonic time isn't affected.</summary>
    public void SetTimeOfDay(DateTimeOffset now) => m_Start = now.AddTicks(-GetTimestamp());
}
