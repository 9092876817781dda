namespace Dorvane.Client.Config;

/// <summary>An entry of the lobby's list of sub-games. GetInVip is the VIP level needed to enter.</summary>
public readonly record struct tagMiniGameShow(byte ShowIndex, byte GameID, byte GetInVip, bool IsHot);
