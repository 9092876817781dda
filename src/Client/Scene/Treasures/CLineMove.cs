using System.Numerics;

namespace Dorvane.Client.Scene;

/// <summary>A straight movement from one point to another, after a delay.</summary>
/// <param name="delaySeconds">The movement begins in the frame after the delay has run out.</param>
public sealed class CLineMove(Vector2 start, Vector2 end, float delaySeconds, float validSeconds)
{
    private float m_Delay = delaySeconds;
    private float m_FlyTime;

    public bool IsEnd => m_Delay <= 0 && m_FlyTime >= validSeconds;

    /// <summary>Fraction of the distance that is covered, 0 to 1.</summary>
    public float Progress => Math.Clamp(m_FlyTime / validSeconds, 0, 1);

    /// <returns>The current position.</returns>
    public Vector2 Update(float delta)
    {
        if (m_Delay > 0)
        {
            m_Delay -= delta;
            return start;
        }
        m_FlyTime += delta;
        return Vector2.Lerp(start, end, Progress);
    }
}
