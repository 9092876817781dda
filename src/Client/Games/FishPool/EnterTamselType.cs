namespace Dorvane.Client.Games.FishPool;

/// <summary>How the player came to the pool that he looks at.</summary>
public enum EnterTamselType
{
    None,

    /// <summary>His own.</summary>
    Hall,
    RankEnter,

    /// <summary>The only way to a pool that he may feed.</summary>
    Search,
    LogPanel,
}
