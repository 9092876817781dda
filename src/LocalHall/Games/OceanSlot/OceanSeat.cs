namespace Dorvane.LocalHall.Games.OceanSlot;

/// <summary>What a player still has to come at the ocean slot.</summary>
internal sealed class OceanSeat
{
    /// <summary>They are played at the bet that won them.</summary>
    public int FreeSpins { get; set; }

    public int FreeBet { get; set; }

    /// <summary>The last spin's bet on a line.</summary>
    public int Bet { get; set; }

    public int ShellGames { get; set; }

    /// <summary>Rows opened in the shell game that is on.</summary>
    public int ShellRow { get; set; }

    public int ShellWin { get; set; }

    /// <summary>The most that he may put on a card.</summary>
    public int Stake { get; set; }

    public int DoubleUps { get; set; }
}

/// <summary>What lies in the slot for a line of five whales.</summary>
internal sealed class OceanPool
{
    public const long Least = 5_000_000;

    /// <summary>In thousandths of gold, so that small bets count.</summary>
    public long Thousandths { get; set; } = Least * 1000;

    public long Gold => Thousandths / 1000;
}
