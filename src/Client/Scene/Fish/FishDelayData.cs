using Dorvane.Client.Config;

namespace Dorvane.Client.Scene;

/// <summary>A fish slows down to a factor, stays so, and recovers. A new slow-down replaces the old one.</summary>
public sealed class FishDelayData
{
    private float m_SlowEnd, m_HoldEnd, m_AllTime;

    public FISH_DELAY_TYPE DelayType { get; private set; }

    public ReductionData Reduction { get; private set; }

    public float CurrentTime { get; private set; }

    /// <summary>The normal speed's weight: 1 before and after, 0 while it is slowest.</summary>
    public float DelayFactor { get; private set; } = 1;

    public void Start(in ReductionData reduction, FISH_DELAY_TYPE type, float curTime)
    {
        (Reduction, DelayType, CurrentTime) = (reduction, type, curTime);
        m_SlowEnd = reduction.Duration1;
        m_HoldEnd = m_SlowEnd + reduction.Duration2;
        m_AllTime = m_HoldEnd + reduction.Duration3 + 0.000001f;
    }

    public void Reset() => DelayType = FISH_DELAY_TYPE.DELAY_NONE;

    /// <summary>The speed's factor after some more time.</summary>
    public float ComputeScaling(float delta)
    {
        if (DelayType == FISH_DELAY_TYPE.DELAY_NONE)
            return 1;
        CurrentTime += delta;
        if (CurrentTime >= m_AllTime)
        {
            DelayType = FISH_DELAY_TYPE.DELAY_NONE;
            return 1;
        }
        DelayFactor =
            CurrentTime < m_SlowEnd ? 1 - CurrentTime / m_SlowEnd :
            CurrentTime < m_HoldEnd ? 0 :
            Math.Min((CurrentTime - m_HoldEnd) / (m_AllTime - m_HoldEnd), 1);
        return Reduction.Speed + (1 - Reduction.Speed) * DelayFactor;
    }
}
