namespace Dorvane.Client.Windows;

/// <summary>
/// The link to the hall broke, and the hall has let the player in again. What it had said last has come by now: what still waits for an answer has never reached it.
/// </summary>
public sealed record LinkBack;
