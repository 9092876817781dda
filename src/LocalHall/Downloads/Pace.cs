namespace Dorvane.LocalHall.Downloads;

/// <summary>A line that all connections share: each piece waits for its turn.</summary>
internal sealed class Pace(TimeProvider clock)
{
    /// <summary>Turns that were overslept are made up for, up to this long.</summary>
    private static readonly TimeSpan m_MostLag = TimeSpan.FromMilliseconds(50);

    private readonly Lock m_Lock = new();
    private readonly long m_Start = clock.GetTimestamp();
    private TimeSpan m_Free;

    /// <param name="speed">Bytes a second; 0 never waits.</param>
    public Task Wait(int bytes, int speed, CancellationToken closing)
    {
        if (speed == 0)
            return Task.CompletedTask;
        TimeSpan wait;
        lock (m_Lock)
        {
            var now = clock.GetElapsedTime(m_Start);
            var turn = m_Free > now - m_MostLag ? m_Free : now - m_MostLag;
            m_Free = turn + TimeSpan.FromSeconds((double)bytes / speed);
            wait = turn - now;
        }
        return wait > TimeSpan.Zero ? Task.Delay(wait, closing) : Task.CompletedTask;
    }
}
