namespace Dorvane.Client.Games.NineLines;

/// <summary>
/// The light that runs round the bonus wheel. It speeds up, keeps its top speed, slows down, and crawls for the last
/// one or two positions. It never runs past its stop, and the next run begins where the last one ended.
/// </summary>
/// <param name="length">Number of positions on the wheel.</param>
public sealed class BonusGamexrMove(int length, Random chance)
{
    /// <summary>Number of lights: the head and the trail behind it.</summary>
    public const int FlashNum = 5;

    private const int Laps = 3;
    private const float FirstSpeed = 1;
    private const float TopSpeed = 45;
    private const float Acceleration = 30;
    private const float Braking = 42;
    private const float LeastSpeed = 4;
    private const float CrawlSpeed = 2;

    /// <summary>Positions a second.</summary>
    private float m_Speed;

    /// <summary>Positions that the light has passed since the start of the run.</summary>
    private float m_Passed;

    /// <summary>Positions from the start of the run to its stop.</summary>
    private int m_Distance;

    /// <summary>1 if the light crawls for the last two positions, 0 if only for the last one.</summary>
    private int m_ExtraCrawl;
    private int m_StartPos;
    private Phase m_Phase;

    private enum Phase
    {
        Stands,
        SpeedsUp,
        Sustains,
        SpeedsDown,
        Crawls,
    }

    /// <summary>
    /// Raised when the light begins to speed up (0), reaches its top speed (1), or begins to slow down (2).
    /// </summary>
    public event Action<int>? Changed;

    public bool IsMoving => m_Phase != Phase.Stands;

    public int CurPos => (m_StartPos + (int)m_Passed) % length;

    /// <summary>
    /// Number of positions left before the light crawls: those left to the stop, less one if it will crawl for two
    /// positions. The crawl begins when this is below 1.
    /// </summary>
    private float PositionsBeforeCrawl => m_Distance - m_ExtraCrawl - m_Passed;

    public void StartMove(int end)
    {
        m_StartPos = CurPos;
        m_Passed = 0;
        m_Distance = end + Laps * length - m_StartPos;
        m_ExtraCrawl = chance.Next(2);
        m_Speed = FirstSpeed;
        EnterHeardPhase(Phase.SpeedsUp);
    }

    public void Update(float delta)
    {
        if (!IsMoving)
            return;
        m_Speed = m_Phase switch
        {
            Phase.SpeedsUp => m_Speed + Acceleration * delta,
            Phase.SpeedsDown => Math.Max(LeastSpeed, m_Speed - Braking * delta),
            Phase.Crawls => CrawlSpeed,
            _ => m_Speed,
        };
        m_Passed = Math.Min(m_Distance, m_Passed + m_Speed * delta);
        // The light slows down over the last lap before it crawls.
        var wholePositionsLeft = (int)PositionsBeforeCrawl;
        var isLastLap = wholePositionsLeft <= length;
        if (m_Passed >= m_Distance)
            m_Phase = Phase.Stands;
        else if (m_Phase == Phase.SpeedsUp && m_Speed >= TopSpeed)
            EnterHeardPhase(Phase.Sustains);
        else if (m_Phase == Phase.Sustains && isLastLap)
            EnterHeardPhase(Phase.SpeedsDown);
        else if (m_Phase == Phase.SpeedsDown && PositionsBeforeCrawl < 1)
            m_Phase = Phase.Crawls;
    }

    /// <summary>
    /// Position of a light on the wheel, or -1 while it is off. Number 0 is the head; the trail grows behind it as the
    /// run begins and shrinks as it slows down.
    /// </summary>
    public int PositionOfLight(int number)
    {
        var trailLength = m_Phase switch
        {
            Phase.SpeedsUp => (int)m_Passed,
            Phase.SpeedsDown => (int)PositionsBeforeCrawl,
            Phase.Sustains => FlashNum,
            _ => 0,
        };
        var isOff = number > trailLength;
        return isOff ? -1 : (CurPos - number + length) % length;
    }

    /// <summary>Enters one of the phases that <see cref="Changed"/> reports.</summary>
    private void EnterHeardPhase(Phase phase)
    {
        m_Phase = phase;
        var number = phase - Phase.SpeedsUp;
        Changed?.Invoke(number);
    }
}
