namespace Dorvane.Desktop.Robot;

/// <summary>
/// The machine's clock, except that a robot can skip time. It always starts on the same morning: with the real time of
/// day, the hall's scheduled announcements would come in some rounds only.
/// </summary>
internal sealed class RobotClock : TimeProvider
{
    private static readonly DateTimeOffset m_Morning = new(new DateTime(2026, 7, 1, 9, 40, 0, DateTimeKind.Local));

    // In timestamps.
    private long m_Skipped;

    // In ticks: how far this clock is ahead of the machine's, apart from skipped time.
    private long m_Shift = (m_Morning - System.GetUtcNow()).Ticks;

    public void Skip(TimeSpan time) => Interlocked.Add(ref m_Skipped, (long)(time.TotalSeconds * TimestampFrequency));

    /// <summary>
    /// Sets the clock forward to the next moment with this time of day. Timestamps don't change, so nothing that waits
    /// is affected.
    /// </summary>
    public void Set(TimeOnly time)
    {
        // The difference of two times of day is never negative: it leads past midnight if necessary.
        var now = TimeOnly.FromDateTime(GetLocalNow().DateTime);
        Interlocked.Add(ref m_Shift, (time - now).Ticks);
    }

    public override long GetTimestamp() => base.GetTimestamp() + Volatile.Read(ref m_Skipped);

    public override DateTimeOffset GetUtcNow()
    {
        var now = base.GetUtcNow();
        var skipped = GetElapsedTime(startingTimestamp: 0, endingTimestamp: Volatile.Read(ref m_Skipped));
        var shift = TimeSpan.FromTicks(Volatile.Read(ref m_Shift));
        return now + skipped + shift;
    }
}
