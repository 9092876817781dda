namespace Dorvane.Client.Config;

/// <summary>The shop and good that sell a cannon.</summary>
public sealed record FishLauncherToShop(byte LauncherType, byte ShopID, byte ShopOnlyID);
