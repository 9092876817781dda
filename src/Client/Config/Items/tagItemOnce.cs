namespace Dorvane.Client.Config;

/// <summary>So many of an item, for LastMin minutes; 0 for good.</summary>
public readonly record struct tagItemOnce(uint ItemID, uint ItemSum, uint LastMin);
