namespace Dorvane.LocalHall.Games.FishPool;

/// <summary>Somebody's fish pool: its gold and its latest log entries.</summary>
internal sealed class PoolBox
{
    /// <summary>-1 until the pool is used for the first time and gets its first gold.</summary>
    public long Gold { get; set; } = -1;

    /// <summary>When the owner last stole or cleaned, in seconds since 1970.</summary>
    public long ActedAt { get; set; }

    /// <summary>Thefts from this pool since its owner last logged on or joined a fish room.</summary>
    public int Thefts { get; set; }

    /// <summary>The latest log entries of what the owner did, at any pool, oldest first.</summary>
    public List<PoolDeed> Mine { get; set; } = [];

    /// <summary>The latest log entries of what others did at this pool, oldest first.</summary>
    public List<PoolDeed> Others { get; set; } = [];
}

/// <summary>
/// The older log entries of a pool. They are a record of their own, so that they aren't all stored again after each
/// action.
/// </summary>
internal sealed class PoolLog
{
    public List<PoolDeed> Mine { get; set; } = [];

    public List<PoolDeed> Others { get; set; } = [];
}

/// <param name="With">The other player's ID, or the owner's own if there was none.</param>
/// <param name="Gold">The gold that was moved, without the tax.</param>
internal sealed record PoolDeed(uint With, uint Kind, uint Gold, uint Tax, long Time);
