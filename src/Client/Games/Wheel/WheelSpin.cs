namespace Dorvane.Client.Games.Wheel;

/// <summary>
/// A disc that speeds up, runs evenly, and brakes so that it stands exactly where it should, however long the frames are.
/// </summary>
/// <param name="gain">How fast it becomes faster, in degrees.</param>
/// <param name="most">From this speed on it stays as fast as it is.</param>
public sealed class WheelSpin(float gain, float most = float.PositiveInfinity)
{
    private const float EvenFrom = 360, BrakesFrom = 720;

    private float m_Target;
    private float m_Speed;
    private float m_TopSpeed;
    private float m_Braked;
    private bool m_IsBraking;

    /// <summary>In degrees. It begins within the turn below 0 and ends in the fifth one above it, or the sixth.</summary>
    public float Angle { get; private set; }

    /// <summary>Degrees a second.</summary>
    public float Speed => IsTurning ? m_Speed : 0;

    public bool IsTurning { get; private set; }

    /// <param name="from">Where it stands, at most 0 and less than a turn below, or just a turn.</param>
    /// <param name="to">Where it stops, from 0 to a turn.</param>
    public void Begin(float from, float to)
    {
        (Angle, m_Target) = (from, to);
        (m_Speed, m_Braked, m_IsBraking, IsTurning) = (0, 0, false, true);
    }

    /// <summary>It stands there at once.</summary>
    public void Stop(float at) => (Angle, IsTurning) = (at, false);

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
        if (Angle >= BrakesFrom)
            (Angle, m_TopSpeed, m_IsBraking) = (BrakesFrom, m_Speed, true);
        else if (Angle < EvenFrom && m_Speed < most)
            m_Speed += gain * seconds;
    }

    /// <summary>Two turns and the way to the target are left. Half the top speed is the average of what slows down evenly.</summary>
    private void Brake(float seconds)
    {
        var way = BrakesFrom + m_Target;
        var whole = 2 * way / m_TopSpeed;
        m_Braked = Math.Min(m_Braked + seconds, whole);
        var left = 1 - m_Braked / whole;
        m_Speed = m_TopSpeed * left;
        Angle = BrakesFrom + way * (1 - left * left);
        IsTurning = m_Braked < whole;
    }
}
