namespace Dorvane.Client.Scene;

/// <summary>Fish that are launched together and share kind, size and speed.</summary>
public abstract record FishSchool
{
    /// <summary>The kind of fish.</summary>
    public required byte FishIndex { get; init; }

    public float FishScaling { get; init; } = 1;

    /// <summary>Swimming speed; 1 is <see cref="PathTimeController.DIST_TIME_SCALING"/> units a second.</summary>
    public required float Speed { get; init; }

    /// <summary>Speed factor of the fish's clips.</summary>
    public float ActionSpeed { get; init; } = 1;

    /// <summary>True if all fish of the school beat their fins in step.</summary>
    public bool ActionUnite { get; init; }
}
