using Dorvane.Client.Config;

namespace Dorvane.Client.Scene;

/// <summary>A fish slows down to a factor, stays so, and recovers. A new slow-down replaces the old one.</summary>
public sealed class FishDelayData
{
    public FISH_DELAY_TYPE DelayType { get; private set; }

    public ReductionData Reduction { get; private set; }

    public float CurrentTime { get; private set; }

    public void Start(in ReductionData reduction, FISH_DELAY_TYPE type, float curTime) => (Reduction, DelayType, CurrentTime) = (reduction, type, curTime);

    public void Reset() => DelayType = FISH_DELAY_TYPE.DELAY_NONE;

    /// <summary>The speed's factor after some more time.</summary>
    public float ComputeScaling(float delta)
    {
        if (DelayType == FISH_DELAY_TYPE.DELAY_NONE)
            return 1;
        CurrentTime += delta;
        if (CurrentTime >= Reduction.Seconds)
            DelayType = FISH_DELAY_TYPE.DELAY_NONE;
        return Reduction.SpeedAt(CurrentTime, Reduction.Speed);
    }
}
