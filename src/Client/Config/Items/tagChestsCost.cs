namespace Dorvane.Client.Config;

public sealed record tagChestsCost(byte MaxCostNum)
{
    /// <summary>The price in diamonds of the first, second, ... opening.</summary>
    public Dictionary<byte, uint> CostMap { get; } = [];
}
