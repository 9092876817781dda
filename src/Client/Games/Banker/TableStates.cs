namespace Dorvane.Client.Games.Banker;

public enum TableStates : byte
{
    None,

    /// <summary>Bets are open.</summary>
    Begin,

    /// <summary>The result is shown.</summary>
    End,

    /// <summary>
    /// The time between two rounds. Only the reply to a player who joins could contain it, and LocalHall never sends
    /// it.
    /// </summary>
    WriteBegin,
}
