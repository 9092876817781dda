namespace Dorvane.Client.Config;

public sealed record tagChestsCost(byte MaxCostNum)
{
    /// <summary>The price in diamonds of the first, second, ... opening.</summary>
    public Dictionary<byte, uint> CostMap { get; } = [];

    /// <summary>What the next box costs after so many; null where no more may be opened.</summary>
    public uint? PriceAfter(int opened) => opened < MaxCostNum && CostMap.TryGetValue((byte)(opened + 1), out var price) ? price : null;
}
