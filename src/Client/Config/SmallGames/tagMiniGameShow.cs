namespace Dorvane.Client.Config;

/// <summary>An entry of the lobby's list of sub-games. GetInVip: the VIP level needed.</summary>
public readonly record struct tagMiniGameShow(byte ShowIndex, byte GameID, byte GetInVip, bool IsHot);
