namespace Dorvane.Client.Config;

/// <summary>How an effect slows a fish down: the speed factor it falls to, and the seconds to get there, to stay there and to recover.</summary>
public readonly record struct ReductionData(float Speed, float Duration1, float Duration2, float Duration3)
{
    public float Seconds => Duration1 + Duration2 + Duration3;

    /// <summary>The normal speed's weight so many seconds after the beginning: 0 while it is slowest, 1 when it is over.</summary>
    public float NormalAt(float seconds) =>
        seconds < Duration1 ? 1 - seconds / Duration1 :
        seconds < Duration1 + Duration2 ? 0 :
        seconds < Seconds ? (seconds - Duration1 - Duration2) / Duration3 : 1;

    public float SpeedAt(float seconds, float slowest) => slowest + (1 - slowest) * NormalAt(seconds);
}
