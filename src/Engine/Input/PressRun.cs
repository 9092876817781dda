using System.Numerics;

namespace Dorvane.Engine.Input;

/// <summary>
/// Recognises repeated presses at the same point, such as a double click, or impatient clicks when nothing seems to
/// happen. All of them are meant for what the first one hit, not for something that has opened there since.
/// </summary>
internal sealed class PressRun
{
    private const float PauseSeconds = 0.4f;
    private const float LongestSeconds = 1;

    /// <summary>
    /// Time that a player needs to notice what has appeared at a point. If he presses the same point again before that,
    /// the press is ignored, however long ago he last pressed.
    /// </summary>
    private const float GlanceSeconds = 0.3f;

    private TouchArea? m_Met;
    private int m_Returns;
    private Vector2? m_At;
    private double m_Pressed;
    private double m_Counted;

    /// <summary>Ends the series: the next press counts as the first of a new one.</summary>
    public void End() => m_At = null;

    /// <summary>
    /// Checks a press. A player who keeps pressing for a second has seen what is there now, so his press counts again.
    /// </summary>
    /// <param name="area">The touch area at this point; null if there is only the scene.</param>
    /// <param name="now">The current <see cref="Scene.Stage.Seconds"/>.</param>
    /// <returns>False if the press was meant for something that isn't there any more, and must be ignored.</returns>
    public bool Press(TouchArea? area, Vector2 at, double now)
    {
        var isHere = m_At is { } last && Vector2.Distance(at, last) <= Touches.Tremble;
        var isOn =
            now - m_Pressed < PauseSeconds && now - m_Counted < LongestSeconds
            || now - area?.Node.ShownAt < GlanceSeconds;
        m_Pressed = now;
        m_At = at;
        var returns = area?.Node.Returns ?? 0;
        if (isHere && isOn && (area, returns) != (m_Met, m_Returns))
            return false;
        m_Met = area;
        m_Returns = returns;
        m_Counted = now;
        return true;
    }
}
