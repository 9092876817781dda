using System.Diagnostics;
using static SDL.SDL3;

namespace Dorvane.Desktop.Window;

/// <summary>Limits the frames a second: not every system waits for the screen.</summary>
internal sealed class FramePace
{
    private long m_Next;

    public void Wait(int framesPerSecond)
    {
        var now = Stopwatch.GetTimestamp();
        if (m_Next > now)
            SDL_DelayPrecise((ulong)((m_Next - now) * 1e9 / Stopwatch.Frequency));
        // A little faster than the screen, which then sets the pace.
        m_Next = Math.Max(now, m_Next) + Stopwatch.Frequency / (framesPerSecond + 2);
    }
}
