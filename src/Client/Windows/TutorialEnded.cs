namespace Dorvane.Client.Windows;

/// <summary>The tutorial has ended in the lobby, so other windows may open there by themselves.</summary>
public sealed record TutorialEnded;
