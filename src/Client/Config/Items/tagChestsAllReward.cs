namespace Dorvane.Client.Config;

/// <summary>The prizes that a chest can hold.</summary>
public sealed record tagChestsAllReward(byte SpecialRewardTypeID, byte SpecialRewardUseRp, byte OtherAddRp)
{
    /// <summary>The sum of the chances of all kinds of prize.</summary>
    public uint MaxRewardChances { get; set; }

    public OrderedDictionary<byte, tagChestsReward> RewardMap { get; } = [];
}
