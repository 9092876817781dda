namespace Dorvane.Client.Config;

/// <summary>One level of the fish lottery.</summary>
public sealed record tagLotteryOnce(
    byte LotteryID,
    byte UpperLotteryID,
    uint NeedUseScore,
    IReadOnlyList<tagLotteryReward> RewardVec
)
{
    /// <summary>The sum of the weights of all prizes.</summary>
    public uint TotalRate { get; } = (uint)RewardVec.Sum(static reward => reward.Rate);
}
