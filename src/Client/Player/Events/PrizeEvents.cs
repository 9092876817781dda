namespace Dorvane.Client.Player;

// The exchange shop, as the web site tells of it.

/// <summary>Somebody got a prize.</summary>
public sealed record PrizeLogChanged;

/// <summary>How many of the prizes are left.</summary>
public sealed record PrizeStockChanged;
