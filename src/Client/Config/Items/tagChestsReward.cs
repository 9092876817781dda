namespace Dorvane.Client.Config;

/// <summary>One kind of prize. Chances is the running total: its own and those of all kinds before it.</summary>
public sealed record tagChestsReward(byte RewardID, uint Chances)
{
    /// <summary>The chances of all its prizes together.</summary>
    public uint MaxOnceChances { get; set; }

    public OrderedDictionary<byte, tagChestsRewardOnce> RewardLog { get; } = [];
}
