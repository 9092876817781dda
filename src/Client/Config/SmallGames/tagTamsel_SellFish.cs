namespace Dorvane.Client.Config;

/// <summary>An amount of fish to sell, in grams; SellNum 0 lets the player type one.</summary>
public readonly record struct tagTamsel_SellFish(byte ID, uint SellNum, string SellName, string SellIcon);
