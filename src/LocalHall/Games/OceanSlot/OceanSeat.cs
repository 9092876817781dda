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

    /// <summary>For a lucky player, whose wins lead to the cards and to the shells in turn.</summary>
    public int Spins { get; set; }

    /// <summary>What the card in play multiplies wins by; 1 for none.</summary>
    public int Multiple { get; set; } = 1;

    /// <summary>The spins that cards in the bag have left, by their multiple. They keep when a card is put back.</summary>
    public Dictionary<int, uint> SpinsLeft { get; set; } = [];

    /// <summary>The same of cards that are no longer in the bag: halls used to take them out of it with the first spin.</summary>
    public Dictionary<int, uint> Cards { get; set; } = [];

    /// <returns>What this spin's wins are multiplied by.</returns>
    public int UseCard(bool works)
    {
        if (!works)
            return 1;
        var multiple = Multiple;
        if (multiple > 1 && --SpinsLeft[multiple] == 0)
        {
            SpinsLeft.Remove(multiple);
            Multiple = 1;
        }
        return multiple;
    }
}

/// <summary>What lies in the slot for a line of five whales.</summary>
internal sealed class OceanPool
{
    /// <summary>In thousandths of gold, so that small bets count.</summary>
    public long Thousandths { get; set; }

    public long Gold => Thousandths / 1000;
}
