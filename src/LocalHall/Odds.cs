namespace Dorvane.LocalHall;

/// <summary>Draws by weights, as the tables tell them.</summary>
internal static class Odds
{
    /// <returns>The number of the one that was drawn.</returns>
    public static int Draw(IEnumerable<uint> weights, Random chance)
    {
        uint[] all = [.. weights];
        var luck = chance.NextInt64(all.Sum(static weight => weight));
        return Array.FindIndex(all, weight => (luck -= weight) < 0);
    }
}
