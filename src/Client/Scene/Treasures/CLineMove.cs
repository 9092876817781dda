using System.Numerics;

namespace Dorvane.Client.Scene;

/// <summary>A straight way through the window, after a wait.</summary>
/// <param name="delaySeconds">The frame in which it runs out moves nothing yet.</param>
public sealed class CLineMove(Vector2 start, Vector2 end, float delaySeconds, float validSeconds)
{
    private float m_Delay = delaySeconds, m_FlyTime;

    public bool IsEnd => m_Delay <= 0 && m_FlyTime >= validSeconds;

    /// <summary>How much of the way lies behind it.</summary>
    public float Share => Math.Clamp(m_FlyTime / validSeconds, 0, 1);

    /// <returns>Where it is now.</returns>
    public Vector2 Update(float delta)
    {
        if (m_Delay > 0)
        {
            m_Delay -= delta;
            return start;
        }
        m_FlyTime += delta;
        return Vector2.Lerp(start, end, Share);
    }
}
