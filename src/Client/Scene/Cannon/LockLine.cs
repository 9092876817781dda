using System.Numerics;
using Dorvane.Engine.Drawing;
using Dorvane.Engine.Scene;
using Dorvane.Engine.Widgets;

namespace Dorvane.Client.Scene;

/// <summary>Draws a dotted line from a cannon to the fish that it is locked on, and a mark on the fish.</summary>
public sealed class LockLine
{
    /// <summary>
    /// Step: the line has about one dot for each Step of its length. Gap: distance from the last dot to the middle of
    /// the fish.
    /// </summary>
    private const float Step = 0.2f * Stage.UnitsOfWorld;
    private const float Gap = 100;

    private const float DotSize = 20;
    private const float MarkSize = 108;
    private const float TurnsPerSecond = 0.25f;

    private readonly Stamps m_Sheet;
    private readonly Picture m_Dot;
    private readonly Picture m_Mark;

    /// <summary>Rotation of the mark on the fish, in full turns: 0 to 1.</summary>
    private float m_Turn;

    public LockLine(Node holder)
    {
        m_Sheet = holder.Add(new Stamps());
        var gallery = holder.Stage!.Gallery;
        m_Dot = gallery.Find("Table/lock_dot", new(DotSize * 2));
        m_Mark = gallery.Find("Table/lock", new(MarkSize));
    }

    public void Hide() => m_Sheet.Clear();

    /// <summary>Draws the line. Both positions are relative to the node that holds it.</summary>
    public void Show(Vector2 from, Vector2 fish, float delta)
    {
        m_Sheet.Clear();
        DrawDots(from, fish);
        m_Turn = (m_Turn + delta * TurnsPerSecond) % 1;
        m_Sheet.Add(new(m_Mark, fish, new(MarkSize), m_Turn * MathF.Tau, Colour.White));
    }

    private void DrawDots(Vector2 from, Vector2 fish)
    {
        var line = fish - from;
        var length = line.Length();
        if (length <= Gap)
            return;

        // The first dot is at the cannon, the last one at this fraction of the line.
        var lastDot = (length - Gap) / length;
        var intervals = (int)MathF.Round(length / Step); // at least 1: Gap is longer than Step
        for (var i = 0; i <= intervals; i++)
        {
            var progress = lastDot * i / intervals;
            var position = from + line * progress;
            m_Sheet.Add(new(m_Dot, position, new(DotSize), Turn: 0, Colour.White));
        }
    }
}
