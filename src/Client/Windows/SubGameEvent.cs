namespace Dorvane.Client.Windows;

/// <summary>The window of a sub-game was opened or closed.</summary>
public sealed record SubGameEvent(ISubGame Game, bool IsOpen);
