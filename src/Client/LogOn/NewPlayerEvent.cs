namespace Dorvane.Client.LogOn;

/// <summary>A player has come for the first time.</summary>
public sealed record NewPlayerEvent;
