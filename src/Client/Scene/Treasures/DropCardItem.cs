using System.Numerics;
using Dorvane.Engine.Scene;

namespace Dorvane.Client.Scene;

/// <summary>Something that somebody has won: it leaps up, lies there to be looked at, and flies to where it belongs.</summary>
/// <param name="endScale">Its size there, as a share of that from which it sets out.</param>
internal sealed class DropCardItem(Node card, Vector2 end, float restSeconds, float endScale, Action? arrived)
{
    private const float FlySeconds = 0.5f, JumpSeconds = 0.45f, JumpHeight = 60;

    private readonly CLineMove m_Path = new(card.Place.AsVector2(), end, 0, FlySeconds);
    private readonly Vector3 m_Start = card.Place, m_Scale = card.Scale;
    private float m_ShowTime;

    /// <returns>False when it has arrived.</returns>
    public bool Update(float delta)
    {
        m_ShowTime += delta;
        if (m_ShowTime <= restSeconds)
        {
            var jump = Math.Clamp(m_ShowTime / JumpSeconds, 0, 1);
            card.Place = m_Start + new Vector3(0, JumpHeight * 4 * jump * (1 - jump), 0);
            return true;
        }
        card.Place = new(m_Path.Update(Math.Min(delta, m_ShowTime - restSeconds)), 0);
        card.Scale = m_Scale * (1 + (endScale - 1) * m_Path.Share);
        return !m_Path.IsEnd;
    }

    /// <summary>Others may come in its place then.</summary>
    public void Arrive()
    {
        card.Drop();
        arrived?.Invoke();
    }

    public void Destroy() => card.Drop();
}
