namespace Dorvane.Client.Shop;

/// <summary>
/// The player has paid for gold and has closed the message that confirms it. Windows that show his gold play an animation of coins flying in.
/// </summary>
public sealed record GoldBought;
