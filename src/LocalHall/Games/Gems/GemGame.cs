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

    /// <summary>The player has something here to come back to.</summary>
    public bool IsBegun => Stage > 0 || KeysMissing < KeysOfStage || Held > 0;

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
    private const int SecondsOfRound = 10, MostRounds = 20;

    public long Gold { get; set; } = 8_000_000;

    /// <summary>Until when the regulars' rounds are counted, in seconds since 1970.</summary>
    public long Counted { get; set; }

    /// <summary>The regulars have played on meanwhile.</summary>
    /// <param name="round">What they win in one.</param>
    public void PlayOn(long now, Func<long> round)
    {
        var rounds = Math.Min((now - Counted) / SecondsOfRound, MostRounds);
        if (rounds == 0)
            return;
        Counted = now;
        for (; rounds > 0; rounds--)
            Gold += round();
    }
}
