namespace Dorvane.Client.Scene;

/// <summary>
/// Determines when the pictures of a <see cref="SkillMark"/> appear around a dying fish: at the beginning, at short
/// intervals, and at the end.
/// </summary>
internal struct FishMark(Fish fish, SkillMark kind, float delay, float life)
{
    private const float FlashInterval = 0.09f;

    private float m_Time = -delay;

    /// <summary>When the next pictures appear, in seconds since the effect began.</summary>
    private float m_Next;

    public readonly Fish Fish => fish;

    public readonly SkillMark Kind => kind;

    public readonly float Life => life;

    /// <summary>Whether the current pictures are the first ones, and whether they are the last.</summary>
    public bool IsFirst { get; private set; }

    public readonly bool IsLast => m_Time >= life;

    /// <summary>Lets time pass. True if the effect's next pictures appear now.</summary>
    public bool Advance(float delta)
    {
        m_Time += delta;
        var isDue = m_Time >= m_Next || IsLast;
        if (!isDue)
            return false;

        IsFirst = m_Next == 0;
        m_Next += FlashInterval;
        return true;
    }
}
