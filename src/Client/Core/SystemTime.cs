namespace Dorvane.Client.Core;

/// <summary>
/// The server's clock: the last time that the server sent, plus the time elapsed since. Changing the device's time of
/// day therefore doesn't affect the game.
/// </summary>
public sealed class SystemTime : Singleton<SystemTime>
{
    /// <summary>
    /// The latest time that is used, in seconds since 1970: a year before the last possible DateTime, so that days and
    /// hours can still be added.
    /// </summary>
    private const long EndOfTime = 253_370_764_800;

    private readonly TimeProvider m_Clock = RunningClient.Current.Host.Clock;

    /// <summary>
    /// The last time that the server sent, or the device's time at the start. m_LogTimeStep is the timestamp of that
    /// moment.
    /// </summary>
    private DateTime m_LogSystemTime;
    private long m_LogTimeStep;

    /// <summary>Like m_LogTimeStep, but also set by <see cref="ClearLogTimeByDay"/>.</summary>
    private long m_LogTimeStepByDay;

    public SystemTime()
    {
        m_LogSystemTime = m_Clock.GetLocalNow().DateTime;
        m_LogTimeStep = m_Clock.GetTimestamp();
        m_LogTimeStepByDay = m_LogTimeStep;
    }

    /// <summary>
    /// The server's current time. Until the server has sent one, the device's time at the start plus the time elapsed
    /// since.
    /// </summary>
    public DateTime GetSystemDateTime => m_LogSystemTime + m_Clock.GetElapsedTime(m_LogTimeStep);

    /// <summary>Sets the clock to the time that a server sent. An invalid date is ignored.</summary>
    public void SetSystemTime(byte year, byte month, byte day, byte hour, byte min, byte sec)
    {
        if (Read(year, month, day, hour, min, sec) is not { } time)
            return;

        m_LogSystemTime = time;
        m_LogTimeStep = m_Clock.GetTimestamp();
        m_LogTimeStepByDay = m_LogTimeStep;
    }

    /// <summary>
    /// Converts a time that a server sent, with years counted from 2000; null if there is no such date.
    /// </summary>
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

    /// <summary>Adds time that passed while the monotonic clock stood still, such as when the machine slept.</summary>
    public void Skip(TimeSpan time) => m_LogSystemTime += time;

    public uint GetSystemTimeTotalSecond() => GetTimeTotalSecond(GetSystemDateTime);

    /// <summary>Converts a time in the device's time zone to seconds since 1970.</summary>
    public uint GetTimeTotalSecond(DateTime time)
    {
        var universal = time - m_Clock.LocalTimeZone.GetUtcOffset(time);
        return (uint)(universal - DateTime.UnixEpoch).TotalSeconds;
    }

    /// <summary>
    /// Converts seconds since 1970 to the device's time zone. The largest possible number, by which some servers mean
    /// "never", gives a very late date.
    /// </summary>
    public DateTime GetDateTimeByTotalSec(long totalSec)
    {
        var universal = DateTime.UnixEpoch.AddSeconds(Math.Clamp(totalSec, 0, EndOfTime));
        return TimeZoneInfo.ConvertTimeFromUtc(universal, m_Clock.LocalTimeZone);
    }

    /// <summary>
    /// Seconds since the server last sent its time or, if it hasn't yet, since the start; never more than the type can
    /// hold.
    /// </summary>
    public ushort GetOnlineSec() =>
        (ushort)Math.Min(ushort.MaxValue, m_Clock.GetElapsedTime(m_LogTimeStep).TotalSeconds);

    public uint GetOnlineSecByDay() => (uint)m_Clock.GetElapsedTime(m_LogTimeStepByDay).TotalSeconds;

    public void ClearLogTimeByDay() => m_LogTimeStepByDay = m_Clock.GetTimestamp();
}
