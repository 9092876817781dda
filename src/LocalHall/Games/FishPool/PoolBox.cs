namespace Dorvane.LocalHall.Games.FishPool;

/// <summary>Somebody's gold in the pool, and what happened to it.</summary>
internal sealed class PoolBox
{
    /// <summary>-1 before anybody has looked at it.</summary>
    public long Gold { get; set; } = -1;

    /// <summary>When he stole or cleaned last, in seconds since 1970.</summary>
    public long ActedAt { get; set; }

    /// <summary>Since he was here last.</summary>
    public int Thefts { get; set; }

    /// <summary>The latest of what he did, oldest first.</summary>
    public List<PoolDeed> Mine { get; set; } = [];

    /// <summary>The same of what others did to him.</summary>
    public List<PoolDeed> Others { get; set; } = [];
}

/// <summary>All that happened before. It lies apart, so that not each deed writes it anew.</summary>
internal sealed class PoolLog
{
    public List<PoolDeed> Mine { get; set; } = [];

    public List<PoolDeed> Others { get; set; } = [];
}

/// <param name="With">The other player; himself, where there was none.</param>
/// <param name="Gold">What it moved, without the tax.</param>
internal sealed record PoolDeed(uint With, uint Kind, uint Gold, uint Tax, long Time);
