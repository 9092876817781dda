namespace Dorvane.Client.Core;

/// <summary>
/// The client's monotonic clock: it never goes back, even if the device's time of day is changed. Any thread may read
/// it.
/// </summary>
public sealed class GlobalTimer : Singleton<GlobalTimer>
{
    private readonly TimeProvider m_Clock = RunningClient.Current.Host.Clock;
    private readonly long m_Start;

    public GlobalTimer() => m_Start = m_Clock.GetTimestamp();

    /// <summary>Milliseconds since the client first used this clock.</summary>
    public long Ticks => (long)m_Clock.GetElapsedTime(m_Start).TotalMilliseconds;
}
