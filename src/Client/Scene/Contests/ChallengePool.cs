namespace Dorvane.Client.Scene;

/// <summary>
/// Estimates a challenge's prize pool between two replies of the web site: every shot adds to it, but the estimate is
/// updated once a second at most.
/// </summary>
public sealed class ChallengePool
{
    private const long StepMilliseconds = 1000;

    /// <summary>Gold shot since the last update, which was at m_UpdatedAt.</summary>
    private ulong m_GoldShot;
    private long m_UpdatedAt;

    public ulong Shown { get; private set; }

    /// <param name="now">Milliseconds of the client's clock.</param>
    public void Begin(ulong pool, long now)
    {
        Set(pool);
        m_UpdatedAt = now;
    }

    public void Set(ulong pool)
    {
        Shown = pool;
        m_GoldShot = 0;
    }

    /// <param name="rate">How much gold must be shot for the pool to grow by one; a remainder is dropped. 0 if shots
    /// don't add to the pool.</param>
    /// <returns>True if <see cref="Shown"/> was updated; false if the last update was less than a second ago.</returns>
    public bool Add(ulong gold, ulong rate, long now)
    {
        m_GoldShot += gold;
        if (now - m_UpdatedAt < StepMilliseconds)
            return false;

        var growth = rate == 0 ? 0 : m_GoldShot / rate;
        Shown += Math.Min(growth, ulong.MaxValue - Shown);
        m_GoldShot = 0;
        m_UpdatedAt = now;
        return true;
    }
}
