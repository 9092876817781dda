namespace Dorvane.Client.Config;

/// <summary>
/// An amount of feed that players can choose in the fish pool's shop. If FeedNum is 0, the player types the amount.
/// </summary>
public readonly record struct tagTamsel_FeedShop(byte ID, uint FeedNum, string FeedName, string FeedIcon);
