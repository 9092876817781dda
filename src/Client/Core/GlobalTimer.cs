namespace Dorvane.Client.Core;

/// <summary>The steady clock of the running client: it never goes back, whatever happens to the time of day. Any thread may read it.</summary>
public sealed class GlobalTimer : Singleton<GlobalTimer>
{
    private readonly TimeProvider m_Clock = RunningClient.Current.Host.Clock;
    private readonly long m_Start;

    public GlobalTimer() => m_Start = m_Clock.GetTimestamp();

    /// <summary>Milliseconds.</summary>
    public long Ticks => (long)m_Clock.GetElapsedTime(m_Start).TotalMilliseconds;
}
