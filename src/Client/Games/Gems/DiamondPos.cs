namespace Dorvane.Client.Games.Gems;

/// <summary>
/// A cell of the board: x is its column, counted from the left, y its row, counted from the bottom. Both begin with 0.
/// </summary>
public readonly record struct DiamondPos(int x, int y);
