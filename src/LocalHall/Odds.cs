namespace Dorvane.LocalHall;

/// <summary>Random draws with weights, as the configuration tables give them.</summary>
internal static class Odds
{
    /// <returns>The index of the weight that was drawn; -1 if all are 0.</returns>
    public static int Draw(IEnumerable<uint> weights, Random chance)
    {
        uint[] all = [.. weights];
        var luck = chance.NextInt64(all.Sum(static weight => weight));
        for (var index = 0; index < all.Length; index++)
        {
            luck -= all[index];
            if (luck < 0)
                return index;
        }
        return -1;
    }
}
