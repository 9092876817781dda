namespace Dorvane.Client.Windows;

public interface ILifeTimer
{
    /// <summary>Seconds since the timer started.</summary>
    float LifeTime { get; }

    bool IsEnd { get; }
}
