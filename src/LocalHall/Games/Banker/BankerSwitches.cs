namespace Dorvane.LocalHall.Games.Banker;

/// <summary>How a test changes the tables with a banker. May be set while they play.</summary>
public sealed class BankerSwitches(Hall hall) : Feature(hall)
{
    /// <summary>What the next round brings, as the table's own number of a result; null for chance.</summary>
    public int? Result { get; set; }

    /// <summary>Whoever wants the bank has it in the next round.</summary>
    public bool ServesBankersFirst { get; set; }

    /// <summary>Nobody may bet or queue.</summary>
    public bool RefusesAll { get; set; }

    /// <summary>Seconds of betting and of showing the result, in place of those of the tables.</summary>
    public float? PhaseSeconds { get; set; }

    public int MostBots { get; set; } = 20;
}
