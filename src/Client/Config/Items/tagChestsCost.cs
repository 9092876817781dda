namespace Dorvane.Client.Config;

public sealed record tagChestsCost(byte MaxCostNum)
{
    /// <summary>
    /// Price in diamonds of each box in a chest, by the order in which the player opens them, from 1.
    /// </summary>
    public Dictionary<byte, uint> CostMap { get; } = [];

    /// <summary>
    /// The price in diamonds of the next box after <paramref name="opened"/> boxes; null if no more may be opened.
    /// </summary>
    public uint? PriceOfNext(int opened)
    {
        if (opened >= MaxCostNum)
            return null;
        return CostMap.TryGetValue((byte)(opened + 1), out var price) ? price : null;
    }
}
