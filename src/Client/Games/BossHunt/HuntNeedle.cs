namespace Dorvane.Client.Games.BossHunt;

/// <summary>
/// The needle of the aiming gauge. It starts at the higher of two angles, in degrees, and swings between them at a
/// constant speed in degrees a second.
/// </summary>
public sealed class HuntNeedle(float lowest, float highest, float speed)
{
    private bool m_IsRising;

    public float Angle { get; private set; }

    public void Begin()
    {
        Angle = highest;
        m_IsRising = false;
    }

    public void Step(float seconds)
    {
        var signedSpeed = m_IsRising ? speed : -speed;
        Angle += signedSpeed * seconds;
        if (Angle < lowest)
        {
            Angle = lowest;
            m_IsRising = true;
        }
        else if (Angle > highest)
        {
            Angle = highest;
            m_IsRising = false;
        }
    }
}
