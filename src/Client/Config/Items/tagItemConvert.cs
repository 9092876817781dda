namespace Dorvane.Client.Config;

/// <summary>
/// The price of one item that a player lacks when he needs it. He pays in all three currencies; if one of them is 0, the item can't be bought this way.
/// </summary>
public sealed record tagItemConvert(uint ItemID, uint Globel, uint Medal, uint Currey);
