namespace Dorvane.Client.Windows;

/// <summary>
/// The connection to the hall was lost, and the hall has let the player in again. It has also repeated its last replies
/// by now, so a request that is still unanswered never reached it.
/// </summary>
public sealed record LinkBack;
