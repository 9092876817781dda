namespace Dorvane.Client.Player;

/// <summary>The web site has told what is for sale, or what the player has bought of it. Windows that sell follow it.</summary>
public sealed record OffersChanged;
