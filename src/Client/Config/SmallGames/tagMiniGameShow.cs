namespace Dorvane.Client.Config;

/// <summary>
/// A sub-game that the lobby can list. GetInVip is the VIP level needed to open it from the list of all sub-games; the
/// lobby's other buttons don't check it.
/// </summary>
public readonly record struct tagMiniGameShow(byte ShowIndex, byte GameID, byte GetInVip, bool IsHot);
