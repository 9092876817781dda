namespace Dorvane.Client.Games.Banker;

public enum TableStates : byte
{
    None,

    /// <summary>Bets are open.</summary>
    Begin,

    /// <summary>The result is shown.</summary>
    End,

    /// <summary>The time between two rounds. The hall only reports it to a player who joins then.</summary>
    WriteBegin,
}
