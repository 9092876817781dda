namespace Dorvane.LocalHall.Games.Gems;

/// <summary>A player's progress in the gem game.</summary>
internal sealed class GemGame
{
    public const int KeysOfStage = 15;
    public const int Stages = 3;

    /// <summary>
    /// Number of open doors. At <see cref="Stages"/> all are open, and only the ball is left to play.
    /// </summary>
    public int Stage { get; set; }

    public int KeysMissing { get; set; } = KeysOfStage;

    /// <summary>Gold that the player has won and not been paid yet.</summary>
    public long Held { get; set; }

    public bool IsDone => Stage == Stages;

    /// <summary>There is a game to continue: the player has found a key, or the game holds gold.</summary>
    public bool IsBegun => Stage > 0 || KeysMissing < KeysOfStage || Held > 0;

    public void Begin()
    {
        Stage = 0;
        KeysMissing = KeysOfStage;
        Held = 0;
    }

    /// <summary>Adds keys that the player has found. The last missing one opens the door.</summary>
    public void Open(int keys)
    {
        KeysMissing -= keys;
        if (KeysMissing > 0)
            return;
        Stage++;
        KeysMissing = KeysOfStage;
    }
}

/// <summary>Gold won in the gem game by all players and bots together.</summary>
internal sealed class GemTotal
{
    private const int SecondsOfRound = 10;
    private const int MostRounds = 20;

    public long Gold { get; set; } = 8_000_000;

    /// <summary>Time up to which the bots' wins are included, in seconds since 1970.</summary>
    public long Counted { get; set; }

    /// <summary>
    /// Adds what the bots have won since the last call, but no more than <see cref="MostRounds"/> rounds.
    /// </summary>
    /// <param name="playRound">Plays one round and returns the gold that it wins.</param>
    public void AddBotWins(long now, Func<long> playRound)
    {
        var rounds = Math.Min((now - Counted) / SecondsOfRound, MostRounds);
        if (rounds == 0)
            return;
        Counted = now;
        for (var round = 0; round < rounds; round++)
            Gold += playRound();
    }
}
