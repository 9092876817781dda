namespace Dorvane.Client.Games.BossHunt;

/// <summary>
/// The needle of the aiming gauge. It starts at the higher of two angles, in degrees, and swings between them at a
/// constant speed in degrees a second.
/// </summary>
public sealed class HuntNeedle(float lowest, float highest, float speed)
{
    private bool m_IsAdd;

    public float Angle { get; private set; }

    public void Begin()
    {
        Angle = highest;
        m_IsAdd = false;
    }

    public void Step(float seconds)
    {
        Angle += (m_IsAdd ? speed : -speed) * seconds;
        if (Angle < lowest)
        {
            Angle = lowest;
            m_IsAdd = true;
        }
        else if (Angle > highest)
        {
            Angle = highest;
            m_IsAdd = false;
        }
    }
}
