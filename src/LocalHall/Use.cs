/*
 * Signature for code that handles an amount of one item for a player; it returns no result.
 */
using Dorvane.Client.Config;

namespace Dorvane.LocalHall;

public delegate void Use(Player player, tagItemConfig item, uint amount);
