namespace Dorvane.Client.Core;

/// <summary>Counts the frames of each full second.</summary>
public sealed class FrameRate
{
    private float m_FrameTime;
    private ushort m_FrameCount;

    /// <summary>Frames in the last full second.</summary>
    public ushort FPS { get; private set; }

    /// <summary>Counts one frame, which lasted <paramref name="seconds"/>.</summary>
    public void Count(float seconds)
    {
        m_FrameTime += seconds;
        m_FrameCount++;
        if (m_FrameTime < 1)
            return;
        FPS = m_FrameCount;
        m_FrameTime = 0;
        m_FrameCount = 0;
    }
}
