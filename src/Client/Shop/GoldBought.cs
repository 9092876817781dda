namespace Dorvane.Client.Shop;

/// <summary>The player has paid for gold and has read that it is his. Whoever shows his purse lets it fly in.</summary>
public sealed record GoldBought;
