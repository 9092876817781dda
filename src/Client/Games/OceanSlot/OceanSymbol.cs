namespace Dorvane.Client.Games.OceanSlot;

/// <summary>What stands on the reels, as servers number it.</summary>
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

    /// <summary>The whale: five of them are the jackpot.</summary>
    jingyu,
    WILD,

    /// <summary>Gives free spins.</summary>
    SCATTER,

    /// <summary>Opens the shells.</summary>
    BONUS,
}
