namespace Dorvane.Client.Config;

/// <summary>What can be in a chest.</summary>
public sealed record tagChestsAllReward(byte SpecialRewardTypeID, byte SpecialRewardUseRp, byte OtherAddRp)
{
    /// <summary>The chances of all kinds together.</summary>
    public uint MaxRewardChances { get; set; }

    public OrderedDictionary<byte, tagChestsReward> RewardMap { get; } = [];
}
