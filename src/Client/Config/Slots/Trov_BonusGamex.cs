namespace Dorvane.Client.Config;

/// <summary>A place of the bonus wheel: its card, and its column and row from the first place.</summary>
public readonly record struct Trov_BonusGamex(byte PosID, byte CardID, byte PosX, byte PosY);
