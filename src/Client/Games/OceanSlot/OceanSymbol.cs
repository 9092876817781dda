namespace Dorvane.Client.Games.OceanSlot;

/// <summary>Symbols of the slot, with the numbers that the servers use.</summary>
public enum OceanSymbol : byte
{
    None,
    haixing,
    hailuo,
    xia,
    haima,
    wugui,
    hongyu,
    lanyu,
    haitun,

    /// <summary>
    /// The whale. Five of them on a line win the jackpot; wilds can replace some of them, but not all.
    /// </summary>
    jingyu,
    WILD,

    /// <summary>Gives free spins if enough of them are on the reels, no matter in which cells.</summary>
    SCATTER,

    /// <summary>Three or more on a line open a game of shells.</summary>
    BONUS,
}
