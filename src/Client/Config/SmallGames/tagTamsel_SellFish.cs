namespace Dorvane.Client.Config;

/// <summary>
/// An amount of fish in grams that players can choose to sell. The option with ID 4 sells as much as possible, whatever
/// its SellNum. If SellNum of another option is 0, the player types the amount.
/// </summary>
public readonly record struct tagTamsel_SellFish(byte ID, uint SellNum, string SellName, string SellIcon);
