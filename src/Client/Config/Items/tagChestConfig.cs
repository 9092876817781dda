namespace Dorvane.Client.Config;

/// <summary>A chest that drops in a fish room and stays open ExisteSec seconds. ImmediateRewardid is given at once, 0 for none.</summary>
public sealed record tagChestConfig(byte ChestID, byte ExisteSec, ushort ImmediateRewardid, tagChestsCost CostInfo, tagChestsAllReward RewardInfo);
