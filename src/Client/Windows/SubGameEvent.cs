namespace Dorvane.Client.Windows;

/// <summary>A sub-game covers the lobby, or has gone.</summary>
public sealed record SubGameEvent(ISubGame Game, bool IsOpen);
