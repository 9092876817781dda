namespace Dorvane.Client.Games.NineLines;

/// <summary>Symbols of the slot, with the numbers that the servers use.</summary>
public enum Trov_CardType
{
    None = -1,

    /// <summary>The sun. It is wild: it counts as any other symbol.</summary>
    Trov,

    /// <summary>The palace.</summary>
    HeroHall,
    HeroBanner,

    /// <summary>The captain.</summary>
    HeroA,

    /// <summary>The diver.</summary>
    HeroB,

    /// <summary>The pirate.</summary>
    HeroC,

    /// <summary>The sabre.</summary>
    DaDao,

    /// <summary>The spear.</summary>
    Qiang,

    /// <summary>The axe.</summary>
    FuTou,

    /// <summary>The exit of the bonus wheel. It isn't on the reels.</summary>
    Exit,
}
