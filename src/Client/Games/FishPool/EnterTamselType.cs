namespace Dorvane.Client.Games.FishPool;

/// <summary>How the player came to the pool that he is visiting.</summary>
public enum EnterTamselType
{
    None,

    /// <summary>His own pool, entered from the lobby or on the way back from another pool.</summary>
    Hall,
    RankEnter,

    /// <summary>By searching for the owner's ID. Only then may the player feed the fish.</summary>
    Search,
    LogPanel,
}
