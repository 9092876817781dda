namespace Dorvane.Client.Shop;

/// <summary>
/// The player has closed the message that confirms a payment, and has more gold than when he paid. Windows that show
/// his gold play an animation of coins flying in.
/// </summary>
public sealed record GoldBought;
