namespace Dorvane.Client.Player;

/// <summary>The hall has told how the player's growth fund stands.</summary>
public sealed record FundsWndRefreshUI;
