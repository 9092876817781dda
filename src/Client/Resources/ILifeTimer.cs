namespace Dorvane.Client.Resources;

public interface ILifeTimer
{
    /// <summary>Seconds since it began.</summary>
    float LifeTime { get; }

    bool IsEnd { get; }
}
