using Dorvane.Client.Config;

namespace Dorvane.Client.Scene;

/// <summary>
/// Slow-down of one fish: its speed drops to a factor, stays there and recovers. A new slow-down replaces the old one.
/// </summary>
public sealed class FishDelayData
{
    public FISH_DELAY_TYPE DelayType { get; private set; }

    public ReductionData Reduction { get; private set; }

    public float CurrentTime { get; private set; }

    public void Start(in ReductionData reduction, FISH_DELAY_TYPE type, float curTime)
    {
        Reduction = reduction;
        DelayType = type;
        CurrentTime = curTime;
    }

    public void Reset() => DelayType = FISH_DELAY_TYPE.DELAY_NONE;

    /// <summary>
    /// Advances the slow-down by <paramref name="delta"/> seconds and returns the speed factor; 1 if the fish isn't
    /// slowed down.
    /// </summary>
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
