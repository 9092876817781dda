namespace Dorvane.LocalHall.Downloads;

/// <summary>
/// Limits the speed of all connections together: each piece of data waits for as long as the earlier ones take at that
/// speed.
/// </summary>
internal sealed class Pace(TimeProvider clock)
{
    /// <summary>
    /// Longest delay that is made up for: after a wait that took too long, the next pieces are sent sooner.
    /// </summary>
    private static readonly TimeSpan m_MostLag = TimeSpan.FromMilliseconds(50);

    private readonly Lock m_Lock = new();
    private readonly long m_Start = clock.GetTimestamp();

    /// <summary>When all earlier pieces will have been sent, counted from the start.</summary>
    private TimeSpan m_FreeAt;

    /// <summary>Waits until the next piece of data may be sent.</summary>
    /// <param name="speed">Bytes a second; 0 for no limit.</param>
    public Task Wait(int bytes, int speed, CancellationToken closing)
    {
        if (speed == 0)
            return Task.CompletedTask;
        TimeSpan wait;
        lock (m_Lock)
        {
            var now = clock.GetElapsedTime(m_Start);
            // The piece follows the earlier ones. If these are through already, it counts as started in the past, and
            // needn't wait.
            var earliestStart = now - m_MostLag;
            var start = m_FreeAt;
            if (start < earliestStart)
                start = earliestStart;
            // After a start in the past, the next piece may go out sooner, too. This makes up for lost time, but for no
            // more than m_MostLag.
            var duration = TimeSpan.FromSeconds((double)bytes / speed);
            m_FreeAt = start + duration;
            wait = start - now;
        }
        return wait > TimeSpan.Zero ? Task.Delay(wait, closing) : Task.CompletedTask;
    }
}
