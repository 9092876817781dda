using System.Numerics;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Scene;

/// <summary>
/// A prize on its way to the player who has won it: it jumps up, rests so that it can be seen, and flies to its target.
/// </summary>
/// <param name="endScale">Size on arrival, as a fraction of the initial size.</param>
internal sealed class DropCardItem(Node card, Vector2 end, float restSeconds, float endScale, Action? arrived)
{
    private const float FlySeconds = 0.5f;
    private const float JumpSeconds = 0.45f;
    private const float JumpHeight = 60;

    private readonly CLineMove m_Path = new(card.Place.AsVector2(), end, delaySeconds: 0, FlySeconds);
    private readonly Vector3 m_Start = card.Place;
    private readonly Vector3 m_Scale = card.Scale;
    private float m_ShowTime;

    /// <returns>False when the prize has arrived.</returns>
    public bool Update(float delta)
    {
        m_ShowTime += delta;
        if (m_ShowTime <= restSeconds)
        {
            var progress = Math.Clamp(m_ShowTime / JumpSeconds, 0, 1);
            var height = JumpHeight * 4 * progress * (1 - progress); // a parabola: highest in the middle of the jump
            card.Place = m_Start + new Vector3(0, height, 0);
            return true;
        }

        // In the first frame of the flight, the prize has rested for a part of the time.
        var flyingSeconds = Math.Min(delta, m_ShowTime - restSeconds);
        var position = m_Path.Update(flyingSeconds);
        card.Place = new(position, 0);

        var scaleFactor = 1 + (endScale - 1) * m_Path.Progress; // from 1 to endScale
        card.Scale = m_Scale * scaleFactor;
        return !m_Path.IsEnd;
    }

    /// <summary>
    /// Removes the prize from the screen and calls the handler for its arrival, which may let further prizes fly.
    /// </summary>
    public void Arrive()
    {
        card.Drop();
        arrived?.Invoke();
    }

    public void Destroy() => card.Drop();
}
