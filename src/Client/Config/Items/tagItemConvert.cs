namespace Dorvane.Client.Config;

/// <summary>
/// The price for each missing item if a player needs more items of a kind than he has. He pays gold, medals and
/// diamonds; if one of the three is 0, the item can't be bought this way.
/// </summary>
public sealed record tagItemConvert(uint ItemID, uint Globel, uint Medal, uint Currey);
