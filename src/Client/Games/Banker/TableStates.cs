namespace Dorvane.Client.Games.Banker;

public enum TableStates : byte
{
    None,

    /// <summary>Bets are open.</summary>
    Begin,

    /// <summary>The result is shown.</summary>
    End,

    /// <summary>Only whoever comes in between two rounds hears of it.</summary>
    WriteBegin,
}
