namespace Dorvane.Client.Config;

/// <summary>
/// A position on the bonus wheel of the nine-line slot: its symbol (CardID), and its column and row, counted from the
/// first position.
/// </summary>
public readonly record struct Trov_BonusGamex(byte PosID, byte CardID, byte PosX, byte PosY);
