using System.Numerics;

namespace Dorvane.Engine.Input;

/// <summary>
/// Presses in one place, each soon after the other: somebody double-clicks, or nothing seems to happen. All are meant for what the first one met, not for
/// what has opened there since.
/// </summary>
internal sealed class PressRun
{
    private const float PauseSeconds = 0.4f, LongestSeconds = 1;

    /// <summary>Of a longer frame no more counts: the player has seen nothing new meanwhile.</summary>
    private const float FrameSeconds = 0.1f;

    private TouchArea? m_Met;
    private int m_Returns;
    private Vector2 m_At;
    private float m_SincePress = PauseSeconds, m_SinceHeard;

    public void Step(float seconds)
    {
        var counted = Math.Min(seconds, FrameSeconds);
        m_SincePress += counted;
        m_SinceHeard += counted;
    }

    /// <summary>The next press begins another one.</summary>
    public void End() => m_SincePress = PauseSeconds;

    /// <summary>One more. Whoever goes on for a second means what he sees by now.</summary>
    /// <param name="area">What lies there; null for nothing but the scene.</param>
    /// <returns>False when it is meant for something that lies there no longer: then nobody hears it.</returns>
    public bool Press(TouchArea? area, Vector2 at)
    {
        var isOn = m_SincePress < PauseSeconds && m_SinceHeard < LongestSeconds && Vector2.Distance(at, m_At) <= Touches.Tremble;
        (m_SincePress, m_At) = (0, at);
        var returns = area?.Node.Returns ?? 0;
        if (isOn && (area, returns) != (m_Met, m_Returns))
            return false;
        (m_Met, m_Returns, m_SinceHeard) = (area, returns, 0);
        return true;
    }
}
