namespace Dorvane.Client.Scene;

/// <summary>
/// Determines when the pictures of a <see cref="SkillMark"/> appear around a dying fish: at the beginning, at short
/// intervals, and at the end.
/// </summary>
internal struct FishMark(Fish fish, SkillMark kind, float delay, float life)
{
    private const float FlashInterval = 0.09f;

    private float m_Time = -delay;
    private float m_Next;

    public readonly Fish Fish => fish;

    public readonly SkillMark Kind => kind;

    public readonly float Life => life;

    public bool IsFirst { get; private set; }

    public readonly bool IsLast => m_Time >= life;

    public readonly bool IsOver => IsLast;

    public bool IsDue(float delta)
    {
        m_Time += delta;
        if (m_Time < m_Next && !IsLast)
            return false;
        IsFirst = m_Next == 0;
        m_Next += FlashInterval;
        return m_Time >= 0;
    }
}
