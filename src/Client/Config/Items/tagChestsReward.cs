namespace Dorvane.Client.Config;

/// <summary>One kind of prize. Chances is the running total: its own and those of all kinds before it.</summary>
public sealed record tagChestsReward(byte RewardID, uint Chances)
{
    /// <summary>The sum of the chances of all prizes of this kind.</summary>
    public uint MaxOnceChances { get; set; }

    public OrderedDictionary<byte, tagChestsRewardOnce> RewardLog { get; } = [];
}
