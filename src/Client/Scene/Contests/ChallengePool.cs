namespace Dorvane.Client.Scene;

/// <summary>A prize pool between two answers of the web site: shots fill it, and it moves once a second at most.</summary>
public sealed class ChallengePool
{
    private const long StepMilliseconds = 1000;

    private ulong m_Shot;
    private long m_Moved;

    public ulong Shown { get; private set; }

    public void Begin(ulong pool, long now)
    {
        Set(pool);
        m_Moved = now;
    }

    public void Set(ulong pool) => (Shown, m_Shot) = (pool, 0);

    /// <param name="rate">Gold of shots for one unit of the pool; what is left over is dropped.</param>
    /// <returns>Whether it moved.</returns>
    public bool Add(ulong gold, ulong rate, long now)
    {
        m_Shot += gold;
        if (now - m_Moved < StepMilliseconds)
            return false;
        var more = rate == 0 ? 0 : m_Shot / rate;
        (m_Moved, m_Shot, Shown) = (now, 0, Shown + Math.Min(more, ulong.MaxValue - Shown));
        return true;
    }
}
