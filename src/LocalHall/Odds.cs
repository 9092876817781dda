namespace Dorvane.LocalHall;

/// <summary>Random draws with weights, as the configuration tables give them.</summary>
internal static class Odds
{
    /// <returns>The index of the weight that was drawn.</returns>
    public static int Draw(IEnumerable<uint> weights, Random chance)
    {
        uint[] all = [.. weights];
        var luck = chance.NextInt64(all.Sum(static weight => weight));
        return Array.FindIndex(all, weight => (luck -= weight) < 0);
    }
}
