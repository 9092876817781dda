namespace Dorvane.Client.Config;

/// <summary>A red-packet fish and its medals for each unit of the bullet rate.</summary>
public readonly record struct tagFishHongBaoInfo(uint FishType, float RewardMedalRate);
