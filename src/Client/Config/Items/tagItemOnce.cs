namespace Dorvane.Client.Config;

/// <summary>A number of items of one kind. They expire after LastMin minutes; 0: never.</summary>
public readonly record struct tagItemOnce(uint ItemID, uint ItemSum, uint LastMin);
