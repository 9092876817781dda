namespace Dorvane.Client.Games.Wheel;

/// <summary>
/// Rotation of a disc that speeds up, turns evenly, and then brakes. It stops exactly at its target, whatever the frame
/// rate.
/// </summary>
/// <param name="gain">Acceleration in degrees a second, for each second.</param>
/// <param name="most">Speed in degrees a second at which the disc stops accelerating.</param>
public sealed class WheelSpin(float gain, float most = float.PositiveInfinity)
{
    /// <summary>Angles at which the disc stops accelerating at the latest, and at which it begins to brake.</summary>
    private const float EvenFromAngle = 360;
    private const float BrakeAngle = 720;

    private float m_Target;
    private float m_Speed;
    private float m_TopSpeed;

    /// <summary>Seconds since the disc began to brake.</summary>
    private float m_BrakingSeconds;
    private bool m_IsBraking;

    /// <summary>
    /// Current angle in degrees. A spin starts between -360 and 0, and ends four whole turns above its target, between
    /// 1440 and 1800.
    /// </summary>
    public float Angle { get; private set; }

    /// <summary>Degrees a second; 0 if the disc stands still.</summary>
    public float Speed => IsTurning ? m_Speed : 0;

    public bool IsTurning { get; private set; }

    /// <param name="from">The angle at which the disc starts, from -360 to 0.</param>
    /// <param name="to">The angle at which it stops, from 0 to 360.</param>
    public void Begin(float from, float to)
    {
        Angle = from;
        m_Target = to;
        m_Speed = 0;
        m_BrakingSeconds = 0;
        m_IsBraking = false;
        IsTurning = true;
    }

    /// <summary>Sets the disc to an angle at once, without turning.</summary>
    public void Stop(float angle)
    {
        Angle = angle;
        IsTurning = false;
    }

    public void Step(float seconds)
    {
        if (!IsTurning)
            return;
        if (m_IsBraking)
            Brake(seconds);
        else
            Run(seconds);
    }

    private void Run(float seconds)
    {
        Angle += m_Speed * seconds;
        if (Angle >= BrakeAngle)
        {
            Angle = BrakeAngle;
            m_TopSpeed = m_Speed;
            m_IsBraking = true;
        }
        else if (Angle < EvenFromAngle && m_Speed < most)
            m_Speed += gain * seconds;
    }

    /// <summary>
    /// Slows the disc down evenly over the two turns and the angle to the target that are left. Its average speed is
    /// then half the top speed, which gives the time that it needs.
    /// </summary>
    private void Brake(float seconds)
    {
        const float twoTurns = 720;
        var distance = twoTurns + m_Target;
        var duration = 2 * distance / m_TopSpeed;
        m_BrakingSeconds = Math.Min(m_BrakingSeconds + seconds, duration);
        // Falls from 1 to 0 while the disc brakes.
        var timeLeft = 1 - m_BrakingSeconds / duration;
        m_Speed = m_TopSpeed * timeLeft;
        Angle = BrakeAngle + distance * (1 - timeLeft * timeLeft);
        IsTurning = m_BrakingSeconds < duration;
    }
}
