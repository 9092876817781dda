namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>How a test changes the tables. May be set while they play.</summary>
public sealed class TableSwitches
{
    /// <summary>The first hit of each of the players' shots catches; bots stay as lucky as ever.</summary>
    public bool EveryHitCatches { get; set; }

    /// <summary>Players are not told their true gold when they leave, so that a difference stays to be seen. Whoever lost sight of the table is told: he waits for it.</summary>
    public bool HidesTotals { get; set; }

    /// <summary>All small fish carry chests, and whoever comes in finds the room's red packet and his own lottery full.</summary>
    public bool IsLucky { get; set; }

    /// <summary>How many times faster the tables live than the clock.</summary>
    public int Speed { get; set; } = 1;

    /// <summary>The most bots at a table.</summary>
    public int MostBots { get; set; } = 3;

    /// <summary>The VIP level that a player gets with his next catch. Usually it is the first, after some minutes.</summary>
    public byte? FirstVip { get; set; }

    /// <summary>Where the next players sit down, if nobody but a bot sits there.</summary>
    public byte? Seat { get; set; }
}
