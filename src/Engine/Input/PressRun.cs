using System.Numerics;

namespace Dorvane.Engine.Input;

/// <summary>
/// Presses in one place, each soon after the other: somebody double-clicks, or nothing seems to happen. All are meant for what the first one met, not for
/// what has opened there since.
/// </summary>
internal sealed class PressRun
{
    private const float PauseSeconds = 0.4f, LongestSeconds = 1;

    /// <summary>Who presses again sooner after something has opened there can't have seen it, however long he had waited.</summary>
    private const float GlanceSeconds = 0.3f;

    private TouchArea? m_Met;
    private int m_Returns;
    private Vector2? m_At;
    private double m_Pressed, m_Heard;

    /// <summary>The next press begins another one.</summary>
    public void End() => m_At = null;

    /// <summary>One more. Whoever goes on for a second means what he sees by now.</summary>
    /// <param name="area">What lies there; null for nothing but the scene.</param>
    /// <param name="now">By the stage's own count of what the player has seen.</param>
    /// <returns>False when it is meant for something that lies there no longer: then nobody hears it.</returns>
    public bool Press(TouchArea? area, Vector2 at, double now)
    {
        var isHere = m_At is { } last && Vector2.Distance(at, last) <= Touches.Tremble;
        var isOn = now - m_Pressed < PauseSeconds && now - m_Heard < LongestSeconds || now - area?.Node.Came < GlanceSeconds;
        (m_Pressed, m_At) = (now, at);
        var returns = area?.Node.Returns ?? 0;
        if (isHere && isOn && (area, returns) != (m_Met, m_Returns))
            return false;
        (m_Met, m_Returns, m_Heard) = (area, returns, now);
        return true;
    }
}
