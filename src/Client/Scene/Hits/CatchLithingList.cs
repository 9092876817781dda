namespace Dorvane.Client.Scene;

/// <summary>Chains of lightning: the fish that was hit, and those to which it jumps.</summary>
public sealed class CatchLithingList
{
    /// <summary>In the order in which they were hit.</summary>
    public OrderedDictionary<Fish, List<Fish>> LithingList { get; } = [];

    public void AddMainFish(Fish main) => LithingList.TryAdd(main, []);

    public void AddSubFish(Fish main, Fish sub)
    {
        AddMainFish(main);
        LithingList[main].Add(sub);
    }
}
