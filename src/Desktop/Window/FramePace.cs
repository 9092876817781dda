using System.Diagnostics;
using static SDL.SDL3;

namespace Dorvane.Desktop.Window;

/// <summary>Limits the frame rate, since not every system waits for the screen's refresh.</summary>
internal sealed class FramePace
{
    /// <summary>Frames a second while the player uses the window.</summary>
    public const int Smooth = 60;

    // When the next frame is due, as a timestamp.
    private long m_NextFrame;

    public void Wait(int framesPerSecond)
    {
        var now = Stopwatch.GetTimestamp();
        if (m_NextFrame > now)
        {
            var nanoseconds = (ulong)((m_NextFrame - now) * 1e9 / Stopwatch.Frequency);
            // The precise delay wakes up every millisecond. That isn't worth it for a window without the focus, which
            // gets fewer frames.
            if (framesPerSecond < Smooth)
                SDL_DelayNS(nanoseconds);
            else
                SDL_DelayPrecise(nanoseconds);
        }
        // Slightly faster than requested, so that a screen with 60 Hz sets the pace where the system waits for its
        // refresh.
        var frameLength = Stopwatch.Frequency / (framesPerSecond + 2);
        m_NextFrame = Math.Max(now, m_NextFrame) + frameLength;
    }
}
