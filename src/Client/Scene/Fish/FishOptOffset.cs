using System.Numerics;

namespace Dorvane.Client.Scene;

/// <summary>
/// Makes the fish tremble on the spot: it moves up and down with the height of <paramref name="path"/>. The fish never
/// returns to its own path.
/// </summary>
public sealed class FishOptOffset(float duration, PathLinearInterpolator path) : IFishOpt
{
    private const float Height = 3;
    private const float OffItsPath = -1000;

    private Vector3 m_Postion;
    private float m_Time;

    protected internal override void Init(Fish fish)
    {
        fish.Time = OffItsPath;
        m_Postion = fish.Position;
    }

    protected internal override bool Update(float delta, Fish fish)
    {
        m_Time += delta;
        if (m_Time >= duration)
            return false;

        var height = Height * path.GetPos(m_Time / duration).Y;
        fish.Position = m_Postion with { Y = m_Postion.Y + height };
        return true;
    }
}
