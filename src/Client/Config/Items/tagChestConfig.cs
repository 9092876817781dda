namespace Dorvane.Client.Config;

/// <summary>
/// A chest that a caught fish drops. It stays open for at most ExisteSec seconds. If ImmediateRewardid isn't 0, the
/// player gets that reward at once, and no chest opens.
/// </summary>
public sealed record tagChestConfig(
    byte ChestID,
    byte ExisteSec,
    ushort ImmediateRewardid,
    tagChestsCost CostInfo,
    tagChestsAllReward RewardInfo
);
