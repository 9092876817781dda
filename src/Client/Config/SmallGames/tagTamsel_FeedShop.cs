namespace Dorvane.Client.Config;

/// <summary>A pack of feed; FeedNum 0 lets the player type an amount.</summary>
public readonly record struct tagTamsel_FeedShop(byte ID, uint FeedNum, string FeedName, string FeedIcon);
