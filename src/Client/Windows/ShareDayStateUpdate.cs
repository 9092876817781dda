namespace Dorvane.Client.Windows;

/// <summary>The player has shared today, or another of the day's tasks has moved on.</summary>
public sealed record ShareDayStateUpdate;
