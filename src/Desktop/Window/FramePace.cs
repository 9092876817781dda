using System.Diagnostics;
using static SDL.SDL3;

namespace Dorvane.Desktop.Window;

/// <summary>Limits the frame rate, since not every system waits for the screen's refresh.</summary>
internal sealed class FramePace
{
    private const int Smooth = 60;

    // When the next frame is due, as a timestamp.
    private long m_Next;

    public void Wait(int framesPerSecond)
    {
        var now = Stopwatch.GetTimestamp();
        if (m_Next > now)
        {
            var nanoseconds = (ulong)((m_Next - now) * 1e9 / Stopwatch.Frequency);
            // The precise delay wakes up every millisecond. That isn't worth it for a window without the focus, which
            // gets fewer frames.
            if (framesPerSecond < Smooth)
                SDL_DelayNS(nanoseconds);
            else
                SDL_DelayPrecise(nanoseconds);
        }
        // Slightly faster than requested, so that a screen with 60 Hz sets the pace where the system waits for its
        // refresh.
        m_Next = Math.Max(now, m_Next) + Stopwatch.Frequency / (framesPerSecond + 2);
    }
}
