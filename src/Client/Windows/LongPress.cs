using System.Numerics;
using Dorvane.Engine.Input;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Windows;

/// <summary>
/// Repeats an action while the player holds a button down. It stops when another window opens over the button, since
/// the player no longer sees what he does.
/// <code>
/// private readonly LongPress m_Press = new(first: 0.4f, interval: 0.3f);
/// button.Pressed += isDown => m_Press.Follow(button, isDown, () => Add(1));
/// </code>
/// </summary>
/// <param name="first">Seconds from the press to the first call of the action.</param>
/// <param name="interval">Seconds between two calls.</param>
public sealed class LongPress(float first, float interval)
{
    private Routine? m_Hold;

    /// <summary>Begins to repeat the action when the area is pressed, and ends when it is released.</summary>
    public void Follow(TouchArea area, bool isDown, Action again)
    {
        End();
        if (isDown && area.Node.Stage is { } stage)
            m_Hold = stage.Schedule.Run(area.Node, Repeat(area.Node, stage.Touches.Pointer, again));
    }

    public void End() => m_Hold?.Stop();

    private IEnumerable<Wait> Repeat(Node area, Vector2 pointer, Action again)
    {
        yield return Wait.Seconds(first);
        while (area.Stage?.Under(pointer)?.Node.IsInside(area) == true)
        {
            again();
            yield return Wait.Seconds(interval);
        }
    }
}
