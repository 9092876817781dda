namespace Dorvane.Client.Core;

/// <summary>
/// The server's clock: what it said last, and the steady time since. The device's own time of day plays no part, so setting it moves no game time.
/// </summary>
public sealed class SystemTime : Singleton<SystemTime>
{
    /// <summary>The calendar ends a year later: days and hours can still be added.</summary>
    private const long EndOfTime = 253_370_764_800;

    private readonly TimeProvider m_Clock = RunningClient.Current.Host.Clock;
    private DateTime m_LogSystemTime;
    private long m_LogTimeStep;
    private long m_LogTimeStepByDay;

    public SystemTime()
    {
        m_LogSystemTime = m_Clock.GetLocalNow().DateTime;
        m_LogTimeStep = m_LogTimeStepByDay = m_Clock.GetTimestamp();
    }

    /// <summary>Until the server has spoken: the device's time at the start, going on steadily.</summary>
    public DateTime GetSystemDateTime => m_LogSystemTime + m_Clock.GetElapsedTime(m_LogTimeStep);

    /// <summary>A date that no calendar has changes nothing.</summary>
    public void SetSystemTime(byte year, byte month, byte day, byte hour, byte min, byte sec)
    {
        if (Read(year, month, day, hour, min, sec) is not { } time)
            return;
        m_LogSystemTime = time;
        m_LogTimeStep = m_LogTimeStepByDay = m_Clock.GetTimestamp();
    }

    /// <summary>A moment as the servers tell it. Years count from 2000. Null for a date that no calendar has.</summary>
    public static DateTime? Read(byte year, byte month, byte day, byte hour, byte min, byte sec)
    {
        try
        {
            return new(2000 + year, month, day, hour, min, sec);
        }
        catch (ArgumentOutOfRangeException)
        {
            LogMgr.Log($"The server's clock says {2000 + year}-{month}-{day} {hour}:{min}:{sec}.");
            return null;
        }
    }

    /// <summary>Time that passed while the steady clock stood still.</summary>
    public void Skip(TimeSpan time) => m_LogSystemTime += time;

    public uint GetSystemTimeTotalSecond() => GetTimeTotalSecond(GetSystemDateTime);

    /// <summary>Seconds since 1970 of a moment on this device's calendar.</summary>
    public uint GetTimeTotalSecond(DateTime time) =>
        (uint)((time - m_Clock.LocalTimeZone.GetUtcOffset(time)) - DateTime.UnixEpoch).TotalSeconds;

    /// <summary>The other way round. Some servers say "never" by the largest number there is.</summary>
    public DateTime GetDateTimeByTotalSec(long totalSec) =>
        TimeZoneInfo.ConvertTimeFromUtc(DateTime.UnixEpoch.AddSeconds(Math.Clamp(totalSec, 0, EndOfTime)), m_Clock.LocalTimeZone);

    /// <summary>Since the server spoke last; it stops at the largest number that fits.</summary>
    public ushort GetOnlineSec() => (ushort)Math.Min(ushort.MaxValue, m_Clock.GetElapsedTime(m_LogTimeStep).TotalSeconds);

    public uint GetOnlineSecByDay() => (uint)m_Clock.GetElapsedTime(m_LogTimeStepByDay).TotalSeconds;

    public void ClearLogTimeByDay() => m_LogTimeStepByDay = m_Clock.GetTimestamp();
}
