namespace Dorvane.Client.Config;

/// <summary>Where a cannon is sold: the shop, and the number of the item in it.</summary>
public sealed record FishLauncherToShop(byte LauncherType, byte ShopID, byte ShopOnlyID);
