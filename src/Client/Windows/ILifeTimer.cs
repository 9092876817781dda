namespace Dorvane.Client.Windows;

public interface ILifeTimer
{
    /// <summary>Seconds since it began.</summary>
    float LifeTime { get; }

    bool IsEnd { get; }
}
