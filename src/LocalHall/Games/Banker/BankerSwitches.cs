namespace Dorvane.LocalHall.Games.Banker;

/// <summary>Lets tests change the tables with a banker, also during play.</summary>
public sealed class BankerSwitches(Hall hall) : Feature(hall)
{
    /// <summary>The result of each round, as the table numbers its results; null to draw one.</summary>
    public int? Result { get; set; }

    /// <summary>A player who queues to be the banker becomes it in the next round.</summary>
    public bool ServesBankersFirst { get; set; }

    /// <summary>Refuses all bets, and all requests to join the queue or to take a VIP seat.</summary>
    public bool RefusesAll { get; set; }

    /// <summary>
    /// Length of each phase, that of betting and that of showing the result; null for the lengths in the game's
    /// configuration.
    /// </summary>
    public float? PhaseSeconds { get; set; }

    public int MostBots { get; set; } = 20;
}
