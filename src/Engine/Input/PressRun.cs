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

    /// <summary>The area that the last counted press met, and its node's <see cref="Scene.Node.Returns"/>.</summary>
    private (TouchArea? Area, int Returns) m_Met;

    /// <summary>Position of the last press; null if the series has ended.</summary>
    private Vector2? m_Last;

    /// <summary>When the last press was, and when the last one that counted.</summary>
    private double m_Pressed;
    private double m_Counted;

    /// <summary>Ends the series: the next press counts as the first of a new one.</summary>
    public void End() => m_Last = null;

    /// <summary>
    /// Checks a press. A player who keeps pressing for a second has seen what is there now, so his press counts again.
    /// </summary>
    /// <param name="area">The touch area at this point; null if there is only the scene.</param>
    /// <param name="now">The current <see cref="Scene.Stage.Seconds"/>.</param>
    /// <returns>False if the press was meant for something that isn't there any more, and must be ignored.</returns>
    public bool Press(TouchArea? area, Vector2 position, double now)
    {
        var isSamePoint = m_Last is { } last && Vector2.Distance(position, last) <= Touches.Tremble;
        var isQuick = now - m_Pressed < PauseSeconds && now - m_Counted < LongestSeconds;
        var isUnnoticed = now - area?.Node.ShownAt < GlanceSeconds;
        m_Pressed = now;
        m_Last = position;

        var met = (area, area?.Node.Returns ?? 0);
        var isOther = met != m_Met;
        if (isSamePoint && isOther && (isQuick || isUnnoticed))
            return false;
        m_Met = met;
        m_Counted = now;
        return true;
    }
}
