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

    /// <summary>The whale. Five of them on a line win the jackpot.</summary>
    jingyu,
    WILD,

    /// <summary>Gives free spins.</summary>
    SCATTER,

    /// <summary>Three on a line open a game of shells.</summary>
    BONUS,
}
