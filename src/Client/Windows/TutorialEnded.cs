namespace Dorvane.Client.Windows;

/// <summary>Nobody leads the player any more: he stands in the lobby, and others may speak.</summary>
public sealed record TutorialEnded;
