namespace Dorvane.Client.Player;

/// <summary>
/// The web site has sent its offers or the player's purchases. Windows that sell offers update themselves.
/// </summary>
public sealed record OffersChanged;
