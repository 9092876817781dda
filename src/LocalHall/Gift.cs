using Dorvane.Client.Config;

namespace Dorvane.LocalHall;

/// <param name="minutes">Until it is taken back; 0 for good.</param>
public delegate void Gift(Player player, tagItemConfig item, uint amount, uint minutes);
