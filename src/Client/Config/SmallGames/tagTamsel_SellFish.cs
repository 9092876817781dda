namespace Dorvane.Client.Config;

/// <summary>
/// An amount of fish in grams that players can choose to sell. If SellNum is 0, the option either sells as much as possible or lets the player type the amount.
/// </summary>
public readonly record struct tagTamsel_SellFish(byte ID, uint SellNum, string SellName, string SellIcon);
