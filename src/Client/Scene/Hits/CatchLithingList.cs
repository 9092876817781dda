namespace Dorvane.Client.Scene;

/// <summary>
/// Chains of lightning: for each, the fish that was hit and the fish to which the lightning jumps from there.
/// </summary>
public sealed class CatchLithingList
{
    /// <summary>The chains by the fish that was hit, in the order of the hits.</summary>
    public OrderedDictionary<Fish, List<Fish>> LithingList { get; } = [];

    public void AddMainFish(Fish main) => LithingList.TryAdd(main, []);

    public void AddSubFish(Fish main, Fish sub)
    {
        AddMainFish(main);
        LithingList[main].Add(sub);
    }
}
