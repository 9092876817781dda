namespace Dorvane.Client.Games.Gems;

/// <summary>A cell of the board: x is the stack from the left, y counts upwards in it.</summary>
public readonly record struct DiamondPos(int x, int y);
