namespace Dorvane.Client.Scene;

/// <summary>Fish that are alike.</summary>
public abstract record FishSchool
{
    /// <summary>Their kind.</summary>
    public required byte FishIndex { get; init; }

    public float FishScaling { get; init; } = 1;

    /// <summary>1 is 30 units a second.</summary>
    public required float Speed { get; init; }

    /// <summary>How fast they beat their fins.</summary>
    public float ActionSpeed { get; init; } = 1;

    /// <summary>All beat them together.</summary>
    public bool ActionUnite { get; init; }
}
