namespace Dorvane.LocalHall.Games.NineLines;

/// <summary>What a player still has to come at the nine-line slot.</summary>
internal sealed class NineSeat
{
    /// <summary>The last spin's bet on a line.</summary>
    public int Bet { get; set; }

    /// <summary>What he may put on the dice.</summary>
    public long Stake { get; set; }

    /// <summary>Rounds on the bonus wheel, the one that is on among them.</summary>
    public int WheelRounds { get; set; }

    public long WheelWin { get; set; }

    /// <summary>For a lucky player, whose wins lead to the dice and to the wheel in turn.</summary>
    public int Spins { get; set; }
}
