namespace Dorvane.Client.Games.Cars;

/// <summary>
/// The light that runs round the track: it speeds up, holds its speed, brakes over the last lap and crawls to its end.
/// Four more lights trail behind it.
/// </summary>
public sealed class CarMove(Random chance)
{
    /// <summary>Number of lights: the one in front and those that trail behind it.</summary>
    public const int CarMoveFlashNum = 5;

    private const int Laps = 3;
    private const float FirstSpeed = 1;
    private const float Acceleration = 30;
    private const float TopSpeed = 45;
    private const float Braking = 42;
    private const float LeastBraked = 4;
    private const float MostBraked = 100;
    private const float CrawlSpeed = 2;

    /// <summary>Most positions that the light crawls. A few are thrilling, a whole lap wouldn't be.</summary>
    private const int LongestCrawl = 3;

    private Phase m_Phase;
    private int m_StartPos;

    /// <summary>Positions from the start of the run until the light begins to crawl.</summary>
    private int m_NeedMoveCount;
    private float m_CurPos;

    /// <summary>What is left of <see cref="m_NeedMoveCount"/>; it counts down as the light moves.</summary>
    private float m_DistanceBeforeCrawl;

    /// <summary>Positions that the light must still crawl at least.</summary>
    private float m_CrawlCount;

    /// <summary>Where the light was when <see cref="Passed"/> was last raised.</summary>
    private float m_LastPassed;

    private enum Phase
    {
        None,
        SpeedUp,
        Hold,
        Brake,
        Crawl,
    }

    /// <summary>
    /// Raised when the light has passed another position, for its sound. At high speed several positions share one
    /// event.
    /// </summary>
    public event Action? Passed;

    /// <summary>Number of positions on the track.</summary>
    public int Length { get; set; } = 24;

    public int EndPos { get; private set; }

    /// <summary>Position of the light in front.</summary>
    public int CurPos => (int)m_CurPos % Length;

    /// <summary>Position of the light in front, with the fraction of the way to the next one.</summary>
    public float ExactPos => m_CurPos;

    /// <summary>In positions a second.</summary>
    public float Speed { get; private set; }

    public bool IsMoving => m_Phase != Phase.None;

    /// <summary>Whether the light has slowed down for the last positions, the most exciting ones.</summary>
    public bool IsCloseToEnd => (m_Phase is Phase.Brake or Phase.Crawl) && Speed < TopSpeed / 3;

    /// <summary>
    /// Number of lights that are on. The trail grows after the start, and shrinks into the light in front at the end.
    /// </summary>
    public int Lights =>
        m_Phase switch
        {
            Phase.None => 0,
            Phase.SpeedUp => Math.Min(CarMoveFlashNum, 1 + (int)(m_NeedMoveCount - m_DistanceBeforeCrawl)),
            Phase.Brake => Math.Clamp(1 + PositionsBeforeCrawl, 1, CarMoveFlashNum),
            Phase.Crawl => 1,
            _ => CarMoveFlashNum,
        };

    /// <summary>Whole positions left until the light begins to crawl.</summary>
    private int PositionsBeforeCrawl => (int)MathF.Floor(m_DistanceBeforeCrawl);

    /// <summary>Position of a light; light 0 is the one in front.</summary>
    public int this[int light] => (CurPos - light + Length) % Length;

    public void StartMove(int endPos)
    {
        if (IsMoving)
            EndMove();
        EndPos = endPos;
        // The light crawls over the last one or two positions, at random, so that players can't tell from the braking
        // where it will stop.
        m_CrawlCount = chance.Next(2);
        m_NeedMoveCount = endPos + Laps * Length - (int)m_CrawlCount - m_StartPos;
        m_DistanceBeforeCrawl = m_NeedMoveCount;
        m_Phase = Phase.SpeedUp;
        Speed = FirstSpeed;
        m_LastPassed = m_StartPos;
    }

    /// <returns>Whether the light is still moving.</returns>
    public bool Update(float seconds)
    {
        if (!IsMoving)
            return false;
        Speed = m_Phase switch
        {
            Phase.SpeedUp => Speed + Acceleration * seconds,
            Phase.Brake => Math.Clamp(Speed - Braking * seconds, LeastBraked, MostBraked),
            Phase.Crawl => CrawlSpeed,
            _ => Speed,
        };
        if (m_Phase == Phase.Crawl)
            Crawl(Speed * seconds);
        else
            Advance(Speed * seconds);
        ChangePhase();
        // Also true in the first frame of a new lap, however short it is: at the end of a lap, the code below reduces
        // m_CurPos by Length, but not m_LastPassed.
        var hasPassedPosition = Math.Abs(m_LastPassed - m_CurPos) > 1;
        if (hasPassedPosition)
        {
            m_LastPassed = m_CurPos;
            Passed?.Invoke();
        }
        if (m_CurPos > Length)
            m_CurPos -= Length;
        return IsMoving;
    }

    /// <summary>Stops the light at <see cref="EndPos"/>, even if it hasn't arrived there yet.</summary>
    public void EndMove()
    {
        // A light that has arrived keeps the fraction of its position, so that it doesn't jump back.
        if (CurPos != EndPos)
            m_CurPos = EndPos;
        m_Phase = Phase.None;
        Speed = 0;
        m_StartPos = EndPos;
    }

    private void Advance(float distance)
    {
        m_CurPos += distance;
        m_DistanceBeforeCrawl -= distance;
    }

    /// <summary>
    /// Moves the light by one position at most, and never past <see cref="EndPos"/>, however long the frame was.
    /// </summary>
    private void Crawl(float distance)
    {
        m_CrawlCount -= distance;
        var next = m_CurPos + Math.Min(1, distance);
        var isSamePosition = (int)next == (int)m_CurPos;
        if (CurPos != EndPos || isSamePosition)
            m_CurPos = next;
    }

    private void ChangePhase()
    {
        switch (m_Phase)
        {
            case Phase.SpeedUp when Speed >= TopSpeed:
                m_Phase = Phase.Hold;
                break;
            // Brakes over the last lap before it crawls.
            case Phase.Hold when PositionsBeforeCrawl <= Length:
                m_Phase = Phase.Brake;
                break;
            case Phase.Brake when PositionsBeforeCrawl <= 0:
                m_Phase = Phase.Crawl;
                // After a very long frame the light may be past its end, and would have to crawl nearly a whole lap.
                var positionsLeft = (EndPos - CurPos + Length) % Length;
                if (positionsLeft > LongestCrawl)
                    m_CurPos = (EndPos - LongestCrawl + Length) % Length;
                break;
            case Phase.Crawl when m_CrawlCount <= 0 && CurPos == EndPos:
                EndMove();
                break;
        }
    }
}
