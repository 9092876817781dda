using System.Numerics;

namespace Dorvane.Engine.Input;

/// <summary>
/// Recognises repeated presses at the same point, such as a double click, or impatient clicks when nothing seems to
/// happen. All of them are meant for what the first one hit, not for something that has opened there since.
/// </summary>
internal sealed class PressRun
{
    /// <summary>A press that follows the previous one within this time continues the series.</summary>
    private const float PauseSeconds = 0.4f;

    /// <summary>
    /// How long a series can be ignored. A player who keeps pressing for longer has seen what is there now, so his
    /// press counts again.
    /// </summary>
    private const float IgnoredSeconds = 1;

    /// <summary>
    /// Time that a player needs to notice what has appeared at a point. If he presses the same point again before that,
    /// the press is ignored, however long ago he last pressed.
    /// </summary>
    private const float GlanceSeconds = 0.3f;

    /// <summary>
    /// The area that the last counted press met, and its node's <see cref="Scene.Node.Returns"/> at that time.
    /// </summary>
    private (TouchArea? Area, int Returns) m_CountedArea;

    /// <summary>Position of the last press, counted or ignored; null if the series has ended.</summary>
    private Vector2? m_LastPosition;

    /// <summary>When the last press was, and when the last one that counted, in seconds.</summary>
    private double m_PressedAt;
    private double m_CountedAt;

    /// <summary>Ends the series: the next press counts as the first of a new one.</summary>
    public void End() => m_LastPosition = null;

    /// <summary>
    /// Adds a press to the series, and checks whether it counts. It doesn't if the player can't have noticed yet that
    /// there is another area now.
    /// </summary>
    /// <param name="area">The touch area at this point; null if there is only the scene.</param>
    /// <param name="now">The current <see cref="Scene.Stage.Seconds"/>.</param>
    /// <returns>False if the press was meant for something that isn't there any more, and must be ignored.</returns>
    public bool AddPress(TouchArea? area, Vector2 position, double now)
    {
        var isSamePoint = IsAtLastPosition(position);
        var isInQuickSeries = IsInQuickSeries(now);
        m_LastPosition = position;
        m_PressedAt = now;

        // An area that was hidden and shown again counts as another one.
        var pressedArea = (area, area?.Node.Returns ?? 0);
        var isOtherArea = pressedArea != m_CountedArea;

        // The scene has always been there.
        var secondsShown = area is null ? double.PositiveInfinity : now - area.Node.ShownAt;
        var hasJustAppeared = secondsShown < GlanceSeconds;
        var isTooQuick = hasJustAppeared || isInQuickSeries;

        // A quick press at the same point, on another area, was meant for the old one. That stays the counted area, so
        // that the next press is compared with it too.
        var isMeantForOldArea = isSamePoint && isOtherArea && isTooQuick;
        if (isMeantForOldArea)
            return false;

        m_CountedArea = pressedArea;
        m_CountedAt = now;
        return true;
    }

    /// <summary>Whether a press at this time continues a series that can still be ignored.</summary>
    private bool IsInQuickSeries(double now)
    {
        var secondsSinceLast = now - m_PressedAt;
        // Ignored presses don't change the time of the last one that counted, so the quick series ends even if the
        // player keeps pressing.
        var secondsSinceCounted = now - m_CountedAt;
        return secondsSinceLast < PauseSeconds && secondsSinceCounted < IgnoredSeconds;
    }

    private bool IsAtLastPosition(Vector2 position)
    {
        if (m_LastPosition is not { } last)
            return false;
        var distance = Vector2.Distance(position, last);
        return distance <= Touches.DragThreshold;
    }
}
