namespace Dorvane.Client.Games.NineLines;

/// <summary>What stands on the reels, as servers number it.</summary>
public enum Trov_CardType
{
    None = -1,

    /// <summary>The sun: it stands for everything else.</summary>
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

    /// <summary>The bonus wheel's way out.</summary>
    Exit,
}
