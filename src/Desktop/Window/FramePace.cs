using System.Diagnostics;
using static SDL.SDL3;

namespace Dorvane.Desktop.Window;

/// <summary>Limits the frames a second: not every system waits for the screen.</summary>
internal sealed class FramePace
{
    private const int Smooth = 60;

    private long m_Next;

    public void Wait(int framesPerSecond)
    {
        var now = Stopwatch.GetTimestamp();
        if (m_Next > now)
        {
            var rest = (ulong)((m_Next - now) * 1e9 / Stopwatch.Frequency);
            // To be punctual it wakes every millisecond, which a window that nobody looks at isn't worth.
            if (framesPerSecond < Smooth)
                SDL_DelayNS(rest);
            else
                SDL_DelayPrecise(rest);
        }
        // A little faster than the screen, which then sets the pace.
        m_Next = Math.Max(now, m_Next) + Stopwatch.Frequency / (framesPerSecond + 2);
    }
}
