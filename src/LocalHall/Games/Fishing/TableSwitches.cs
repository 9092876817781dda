namespace Dorvane.LocalHall.Games.Fishing;

/// <summary>Lets tests change the fish tables, also during play.</summary>
public sealed class TableSwitches
{
    /// <summary>Each shot of a player catches the first fish that it hits. Bots are as lucky as usual.</summary>
    public bool EveryHitCatches { get; set; }

    /// <summary>
    /// Players aren't sent their true gold and experience when they leave a table, so that tests notice if a client has
    /// counted differently. Clients that ask to be updated still get them.
    /// </summary>
    public bool HidesTotals { get; set; }

    /// <summary>
    /// All small fish carry chests. When a client asks for a room's red packet, it is full, and the player has enough
    /// lottery points for a draw. The slots, the gem game and the boss hunt are lucky, too, and Penguin Run ranks only
    /// players.
    /// </summary>
    public bool IsLucky { get; set; }

    /// <summary>How many times as fast as the clock the tables run.</summary>
    public int Speed { get; set; } = 1;

    public int MostBots { get; set; } = 3;

    /// <summary>
    /// The VIP level that a player gets with his next catch; null for the first level, after some minutes.
    /// </summary>
    public byte? FirstVip { get; set; }

    /// <summary>
    /// The seat that the next players get, at a new table if another player has it; null for any seat.
    /// </summary>
    public byte? Seat { get; set; }
}
