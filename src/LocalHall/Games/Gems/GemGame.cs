namespace Dorvane.LocalHall.Games.Gems;

/// <summary>How far a player has come in the gem game.</summary>
internal sealed class GemGame
{
    public const int KeysOfStage = 15, Stages = 3;

    /// <summary>Counts from 0. All doors are open at 3.</summary>
    public int Stage { get; set; }

    public int KeysMissing { get; set; } = KeysOfStage;

    /// <summary>Won, and not yet the player's own.</summary>
    public long Held { get; set; }

    public bool IsDone => Stage == Stages;

    public void Begin() => (Stage, KeysMissing, Held) = (0, KeysOfStage, 0);

    public void Open(int keys)
    {
        KeysMissing -= keys;
        if (KeysMissing <= 0)
            (Stage, KeysMissing) = (Stage + 1, KeysOfStage);
    }
}

/// <summary>What the cave has given to all its guests.</summary>
internal sealed class GemTotal
{
    public long Gold { get; set; } = 8_000_000;
}
