namespace Dorvane.Client.Config;

/// <summary>A kind of fish that carries a red packet, and the medals in it for each unit of the bullet rate.</summary>
public readonly record struct tagFishHongBaoInfo(uint FishType, float RewardMedalRate);
