namespace Dorvane.Client.Config;

/// <summary>How an effect slows a fish down: the speed factor it falls to, and the seconds to get there, to stay there and to recover.</summary>
public readonly record struct ReductionData(float Speed, float Duration1, float Duration2, float Duration3);
