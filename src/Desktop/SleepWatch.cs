using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Dorvane.Desktop;

/// <summary>
/// Detects that the computer was asleep, using a clock that continues during sleep and that nobody can set.
/// </summary>
internal sealed partial class SleepWatch
{
    private static readonly TimeSpan m_LongestFrame = TimeSpan.FromSeconds(10);

    private TimeSpan m_LastCall = Now();

    /// <summary>
    /// Called in every frame. Returns the time since the last call if it was long enough to mean that the computer
    /// slept, otherwise null.
    /// </summary>
    public TimeSpan? TimeAsleep()
    {
        var now = Now();
        var gap = now - m_LastCall;
        m_LastCall = now;
        return gap > m_LongestFrame ? gap : null;
    }

    private static TimeSpan Now()
    {
        const int linuxBootTime = 7; // CLOCK_BOOTTIME
        const int macMonotonic = 6; // CLOCK_MONOTONIC
        if (OperatingSystem.IsLinux() && ReadClock(linuxBootTime, out var time) == 0)
            return ToTimeSpan(time);
        if (OperatingSystem.IsMacOS() && ReadClock(macMonotonic, out time) == 0)
            return ToTimeSpan(time);

        // On other systems, Stopwatch itself continues during sleep.
        return Stopwatch.GetElapsedTime(0);
    }

    private static TimeSpan ToTimeSpan(UnixTime time) =>
        TimeSpan.FromSeconds(time.Seconds) + TimeSpan.FromMicroseconds(time.Nanoseconds / 1000);

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int ReadClock(int clock, out UnixTime time);

    private struct UnixTime
    {
        public nint Seconds;
        public nint Nanoseconds;
    }
}
