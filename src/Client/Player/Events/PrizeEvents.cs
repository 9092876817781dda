namespace Dorvane.Client.Player;

// Events of the exchange shop, whose data comes from the web site.

/// <summary>The list of prizes that players got recently has been loaded.</summary>
public sealed record PrizeLogChanged;

/// <summary>The counts of the prizes that are left may have changed.</summary>
public sealed record PrizeStockChanged;
