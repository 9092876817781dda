namespace Dorvane.Client.Player;

/// <summary>The hall has sent the state of the player's growth fund.</summary>
public sealed record FundsWndRefreshUI;
