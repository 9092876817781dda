namespace Dorvane.Client.Config;

/// <summary>
/// How an effect slows a fish down: to the speed factor Speed within Duration1 seconds, for Duration2 seconds, and back
/// to normal within Duration3 seconds.
/// </summary>
public readonly record struct ReductionData(float Speed, float Duration1, float Duration2, float Duration3)
{
    public float Seconds => Duration1 + Duration2 + Duration3;

    /// <summary>
    /// How close the fish is to its normal speed <paramref name="seconds"/> seconds after the effect began: from 0
    /// (slowest) to 1 (normal).
    /// </summary>
    public float NormalAt(float seconds)
    {
        if (seconds < Duration1)
            return 1 - (seconds / Duration1);
        if (seconds < Duration1 + Duration2)
            return 0;
        if (seconds < Seconds)
            return (seconds - Duration1 - Duration2) / Duration3;
        return 1;
    }

    public float SpeedAt(float seconds, float slowest) => slowest + ((1 - slowest) * NormalAt(seconds));
}
