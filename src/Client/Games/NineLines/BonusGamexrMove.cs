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
    private const float Faster = 30;
    private const float Slower = 42;
    private const float LeastSpeed = 4;
    private const float CrawlSpeed = 2;

    private float m_Speed;
    private float m_Run;
    private int m_Whole;
    private int m_Crawl;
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

    public int CurPos => (m_StartPos + (int)m_Run) % length;

    /// <summary>
    /// Number of positions left to the stop, less one if the light will crawl for two positions. The crawl begins when
    /// this is below 1.
    /// </summary>
    private float MoveCount => m_Whole - m_Crawl - m_Run;

    public void StartMove(int end)
    {
        m_StartPos = CurPos;
        m_Run = 0;
        m_Whole = end + Laps * length - m_StartPos;
        m_Crawl = chance.Next(2);
        m_Speed = FirstSpeed;
        Enter(Phase.SpeedsUp);
    }

    public void Update(float delta)
    {
        if (!IsMoving)
            return;
        m_Speed = m_Phase switch
        {
            Phase.SpeedsUp => m_Speed + Faster * delta,
            Phase.SpeedsDown => Math.Max(LeastSpeed, m_Speed - Slower * delta),
            Phase.Crawls => CrawlSpeed,
            _ => m_Speed,
        };
        m_Run = Math.Min(m_Whole, m_Run + m_Speed * delta);
        if (m_Run >= m_Whole)
            m_Phase = Phase.Stands;
        else if (m_Phase == Phase.SpeedsUp && m_Speed >= TopSpeed)
            Enter(Phase.Sustains);
        else if (m_Phase == Phase.Sustains && (int)MoveCount <= length)
            Enter(Phase.SpeedsDown);
        else if (m_Phase == Phase.SpeedsDown && MoveCount < 1)
            m_Phase = Phase.Crawls;
    }

    /// <summary>
    /// Position of a light on the wheel, or -1 while it is off. Number 0 is the head; the trail grows behind it as the
    /// run begins and shrinks as it slows down.
    /// </summary>
    public int Light(int number) =>
        number
        > m_Phase switch
        {
            Phase.SpeedsUp => (int)m_Run,
            Phase.SpeedsDown => (int)MoveCount,
            Phase.Sustains => FlashNum,
            _ => 0,
        }
            ? -1
            : (CurPos - number + length) % length;

    private void Enter(Phase phase)
    {
        m_Phase = phase;
        Changed?.Invoke(phase - Phase.SpeedsUp);
    }
}
