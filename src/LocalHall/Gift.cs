using Dorvane.Client.Config;

namespace Dorvane.LocalHall;

/// <summary>Gives a player items of a kind that isn't kept in his bag.</summary>
/// <param name="minutes">How long the player keeps the items; 0 for ever.</param>
public delegate void Gift(Player player, tagItemConfig item, uint amount, uint minutes);
